// Runs in a browser and photographs labware. Many passes, each lit from one direction of a studio's dome, are averaged:
// that gives soft shadows, dark cavities and smooth edges. See-through triangles are drawn from far to near.
import * as THREE from 'three';
import { schema2DefinitionsByURI } from '#definitions/labware/registry.ts';
import { type Definition, METAL, Mesh, type Part, SHOWS, type Show, TABLE } from './shapes.ts';

const SHADOW_SIZE = 1024;

/**
 * Corners already come in millimetres of the world and no model matrix is applied, so moving a
 * THREE.Mesh would move nothing.
 */
const VERTEX = `
  attribute vec4 material; varying vec3 place, facing, tint; varying float kind;
  void main() {
    place = position; facing = normal; tint = material.rgb; kind = material.a;
    gl_Position = projectionMatrix * viewMatrix * vec4(position, 1.0);
  }`;

/**
 * Clear colours leave here multiplied by their opacity, as the blending expects. Points outside
 * the shadow map count as lit. The 0.0006 and the start 0.5 mm off the surface keep a face from
 * shadowing itself. The table is tested first, because its kind would pass for metal too.
 */
const LOOK = `
  uniform vec3 eye, centre, light; uniform float power; uniform mat4 toShadow; uniform sampler2D shadow;
  varying vec3 place, facing, tint; varying float kind;

  float reached(vec3 point) { // 1 where the light reaches a point
    vec3 p = (toShadow * vec4(point, 1.0)).xyz * 0.5 + 0.5;
    if (any(lessThan(p, vec3(0.0))) || any(greaterThan(p, vec3(1.0)))) return 1.0;
    float sum = 0.0;
    for (int i = 0; i < 4; i++)
      sum += step(p.z, texture2D(shadow, p.xy + (vec2(i / 2, i % 2) - 0.5) / ${SHADOW_SIZE}.0).r + 0.0006);
    return sum / 4.0;
  }

  float tent(vec3 r) { // what a shiny surface mirrors: a white table, a white tent, a large lamp behind the labware
    float lamp = smoothstep(0.7, 1.0, dot(r, normalize(vec3(-0.62, 0.55, 0.55))));
    float table = mix(0.95, 0.25, smoothstep(0.0, 0.9, -r.z));
    return mix(table, 0.5 + 0.3 * r.z + 0.75 * lamp, smoothstep(-0.1, 0.1, r.z));
  }

  void main() {
    vec3 n = normalize(facing), toEye = normalize(eye - place);
    if (dot(n, toEye) < 0.0) n = -n;
    float lit = reached(place + n * 0.5 + light * 0.2);
    if (kind > ${TABLE}.0 - 0.5) { // white but for shadows
      gl_FragColor = vec4(vec3(1.0 - 0.75 * light.z * (1.0 - lit)), 1.0);
      return;
    }
    lit *= step(0.0, dot(n, light));
    float edge = pow(1.0 - dot(n, toEye), 2.5);
    float mirrored = tent(reflect(normalize(place - mix(centre, eye, 0.3)), n)); // as if seen from near: livelier
    float diffuse = power * lit * max(dot(n, light), 0.0) + 0.2 + 0.06 * n.z;
    if (kind < 0.99) { // a wall hides more when seen along it
      float alpha = mix(kind, min(1.0, kind + 0.6), edge);
      float glow = 0.45 + 0.5 * diffuse + 0.18 * power * lit;
      gl_FragColor = vec4(tint * glow * alpha + (0.04 + 0.5 * edge) * max(mirrored - 0.75, 0.0), alpha);
      return;
    }
    float shade = 0.3 + 0.7 * lit;
    vec3 plastic = tint * diffuse + (0.035 + 0.28 * edge) * mirrored * shade;
    vec3 steel = tint * (0.42 * diffuse + 0.6 * mirrored * shade);
    gl_FragColor = vec4(kind > ${METAL}.0 - 0.5 ? steel : plastic, 1.0);
  }`;

// Clear plastic stops a part of the light: its shadow is a grid of dots, as fine as the four points that reached() asks.
const SHADOW = `
  varying float kind;
  void main() {
    vec2 dot = mod(floor(gl_FragCoord.xy), 2.0);
    if (kind < 0.99 && (dot.x != dot.y || (kind < 0.2 && dot.x > 0.5))) discard;
    gl_FragColor = vec4(1.0);
  }`;

/**
 * Keeps one renderer, its targets and its materials from picture to picture. The materials share
 * one set of uniforms, which photograph() has to fill before it draws.
 */
class Studio {
  readonly size: [number, number];
  readonly renderer = new THREE.WebGLRenderer();
  readonly picture: THREE.WebGLRenderTarget;
  readonly shadow: THREE.WebGLRenderTarget;
  readonly uniforms: Record<string, THREE.IUniform>;
  readonly clear: THREE.Material;
  readonly solid: THREE.Material;
  readonly dark: THREE.Material;

  constructor(width: number, height: number) {
    this.size = [width, height];
    this.renderer.setClearColor(0xffffff, 1);
    // Floating point keeps light above 1 and fine differences between passes, which bytes would
    // cut off or round away.
    this.picture = new THREE.WebGLRenderTarget(width, height, { type: THREE.FloatType });
    const depthTexture = new THREE.DepthTexture(SHADOW_SIZE, SHADOW_SIZE, THREE.FloatType);
    this.shadow = new THREE.WebGLRenderTarget(SHADOW_SIZE, SHADOW_SIZE, { depthTexture });
    const names = ['eye', 'centre', 'light', 'power', 'toShadow', 'shadow'];
    this.uniforms = Object.fromEntries(names.map(name => [name, { value: null }]));
    this.uniforms.shadow.value = depthTexture;
    const material = (fragmentShader: string, options?: THREE.ShaderMaterialParameters) =>
      new THREE.ShaderMaterial({
        vertexShader: VERTEX,
        fragmentShader,
        uniforms: this.uniforms,
        side: THREE.DoubleSide,
        ...options,
      });
    // The shader's colour is added as it is, and what lies behind is dimmed by its opacity.
    const covering = {
      blending: THREE.CustomBlending,
      blendSrc: THREE.OneFactor,
      blendDst: THREE.OneMinusSrcAlphaFactor,
    };
    // Writes no depth, so see-through triangles never hide each other, while solid ones still hide
    // them.
    this.clear = material(LOOK, { ...covering, transparent: true, depthWrite: false });
    this.solid = material(LOOK);
    this.dark = material(SHADOW);
  }

  /** Photographs a mesh from an angle to the right of the front and one above the table; answers its dots, the lowest row first. */
  photograph(mesh: Mesh, view: Show, passes: number): number[] {
    const {
      renderer,
      uniforms,
      size: [width, height],
    } = this;
    const bounds = new THREE.Box3();
    for (const part of [mesh.solid, mesh.clear]) bounds.union(new THREE.Box3().setFromArray(part.position));
    const centre = bounds.getCenter(new THREE.Vector3());
    const radius = bounds.getSize(new THREE.Vector3()).length() / 2;
    // The camera stands 5.2 radii away, so the labware lies between 4.2 and 6.2 radii, well within
    // near and far.
    const camera = new THREE.PerspectiveCamera(30, width / height, radius, radius * 20);
    aim(camera, centre, radius * 5.2, view.turn, view.height);
    // Kept aside, because every pass overwrites the camera's own matrix with a shifted one.
    const projection = fill(camera, mesh);
    uniforms.eye.value = camera.position;
    uniforms.centre.value = centre;

    const table = new Mesh();
    table.top([1, 1, 1, TABLE], [centre.x, centre.y], [radius * 18, radius * 18, 0, bounds.min.z - 0.05]);
    const parts: [Part, THREE.Material][] = [
      [table.solid, this.solid],
      [mesh.solid, this.solid],
      [mesh.clear, this.clear],
    ];
    const objects = parts.map(
      ([part, material]) => new THREE.Mesh(geometryOf(part, camera.position), material),
    );
    for (const object of objects) object.frustumCulled = false;
    const scene = new THREE.Scene().add(...objects);
    // The sun will stand 2 radii from the centre, so its box, 2 radii wide and 4 deep, holds the
    // labware from every direction.
    const sun = new THREE.OrthographicCamera(-radius, radius, radius, -radius, 0, radius * 4);
    const [pixels, sum] = [new Float32Array(width * height * 4), new Float32Array(width * height * 4)];
    for (let i = 0; i < passes; i++) {
      // Every third pass comes from a lamp at the front left, the others from all over the dome.
      const [u, v, isLamp] = [(i * 0.7548777) % 1, (i * 0.5698403) % 1, i % 3 === 0]; // evenly spread
      // The lamp turns between -60 and -16 degrees at a height of 38 to 62. On the dome the root
      // makes high directions more frequent, and 0.04 keeps the lowest at asin(0.2), about 11.5
      // degrees.
      const from: [number, number] = isLamp
        ? [44 * u - 60, 38 + 24 * v]
        : [v * 360, THREE.MathUtils.radToDeg(Math.asin(Math.sqrt(0.04 + 0.96 * u)))];
      // Also moves the sun, so it must come before toShadow, which is made of the sun's matrices.
      uniforms.light.value = aim(sun, centre, radius * 2, ...from);
      uniforms.power.value = isLamp ? 1.3 : 0.9;
      uniforms.toShadow.value = sun.projectionMatrix.clone().multiply(sun.matrixWorldInverse);
      // The table receives shadows but is left out of the map of what casts them.
      objects[0].visible = false;
      scene.overrideMaterial = this.dark;
      renderer.setRenderTarget(this.shadow);
      renderer.render(scene, sun);
      objects[0].visible = true;
      scene.overrideMaterial = null;
      // A shift of at most 1.3 / width, in a picture that is 2 wide, is 0.65 of a dot. The mean of
      // the passes blends these shifted pictures.
      camera.projectionMatrix
        .makeTranslation(((u - 0.5) * 2.6) / width, ((v - 0.5) * 2.6) / height, 0)
        .multiply(projection); // smooths edges
      renderer.setRenderTarget(this.picture);
      renderer.render(scene, camera);
      renderer.readRenderTargetPixels(this.picture, 0, 0, width, height, pixels);
      // Limiting one pass to 1.5 keeps a glaring reflection from outweighing the others; dividing
      // by passes makes the sum a mean.
      for (let k = 0; k < sum.length; k++) sum[k] += Math.min(pixels[k], 1.5) / passes;
    }
    for (const object of objects) object.geometry.dispose();
    // Goes from linear light to the screen's curve: 0.5 becomes 186, and 1 or more becomes 255.
    return Array.from(sum, light => Math.round(255 * Math.min(light, 1) ** (1 / 2.2)));
  }
}

/** Lets a camera look at a point; answers the direction to the camera. */
function aim(
  camera: THREE.Camera,
  centre: THREE.Vector3,
  distance: number,
  turn: number,
  height: number,
): THREE.Vector3 {
  // A turn and height of 0 look from the front, where y is negative; a turn of 90 looks from the
  // right.
  const [a, b] = [THREE.MathUtils.degToRad(turn), THREE.MathUtils.degToRad(height)];
  const towards = new THREE.Vector3(Math.sin(a) * Math.cos(b), -Math.cos(a) * Math.cos(b), Math.sin(b));
  camera.up.set(0, 0, 1);
  camera.position.copy(centre).addScaledVector(towards, distance);
  camera.lookAt(centre);
  // Also renews matrixWorldInverse, which fill() and toShadow read before anything is rendered.
  camera.updateMatrixWorld();
  return towards;
}

/** Triangles from the farthest to the nearest, as blending needs them. */
function geometryOf(part: Part, eye: THREE.Vector3): THREE.BufferGeometry {
  const corner = new THREE.Vector3();
  // Nine numbers make a triangle. The sum of its corners' distances sorts just like their mean.
  const distances = Float32Array.from({ length: part.position.length / 9 }, (_, t) =>
    [0, 3, 6].reduce((sum, k) => sum + corner.fromArray(part.position, t * 9 + k).distanceTo(eye), 0),
  );
  const order = [...distances.keys()].sort((a, b) => distances[b] - distances[a]);
  const geometry = new THREE.BufferGeometry();
  for (const [name, size] of [
    ['position', 3],
    ['normal', 3],
    ['material', 4],
  ] as const) {
    const sorted = order.flatMap(t => part[name].slice(t * size * 3, (t + 1) * size * 3));
    geometry.setAttribute(name, new THREE.BufferAttribute(new Float32Array(sorted), size));
  }
  return geometry;
}

/** The camera's projection, enlarged until the labware fills the picture. */
function fill(camera: THREE.Camera, mesh: Mesh): THREE.Matrix4 {
  const toPicture = camera.projectionMatrix.clone().multiply(camera.matrixWorldInverse);
  const [box, point] = [new THREE.Box3(), new THREE.Vector3()];
  for (const { position } of [mesh.solid, mesh.clear])
    for (let i = 0; i < position.length; i += 3)
      box.expandByPoint(point.fromArray(position, i).applyMatrix4(toPicture));
  const [size, middle] = [box.getSize(new THREE.Vector3()), box.getCenter(new THREE.Vector3())];
  // The picture is 2 wide and 2 high here: 1.84 leaves 4% free at the left and right, 1.8 leaves
  // 5% above and below. The smaller scale is taken so that both fit.
  const scale = Math.min(1.84 / size.x, 1.8 / size.y);
  const move = new THREE.Matrix4().makeTranslation(-middle.x, -middle.y, 0);
  // Works from right to left: project, bring the middle to 0, enlarge. Depth is left alone.
  return new THREE.Matrix4().makeScale(scale, scale, 1).multiply(move).multiply(camera.projectionMatrix);
}

/**
 * Made for the size of the first picture and then kept, so later calls have to ask for the same
 * size; the passes may differ.
 */
let studio: Studio | undefined;

/** Called by the program that opens this page. Answers red, green, blue and opacity of every dot. */
function photograph(
  loadName: string,
  show: string,
  size: { width: number; height: number; passes: number },
): number[] {
  // Where several definitions have the same load name, the last in the registry's order is taken.
  const newest = Object.values(schema2DefinitionsByURI)
    .filter(definition => definition.parameters.loadName === loadName)
    .at(-1);
  const mesh = new Mesh();
  const view = SHOWS[show];
  if (!newest || !view) throw new Error(`There is no labware "${loadName}" or no view "${show}"`);
  view.build(mesh, newest as unknown as Definition);
  studio ??= new Studio(size.width, size.height);
  return studio.photograph(mesh, view, size.passes);
}

// Functions of a module are not global, so a caller outside could not reach this one by name.
Object.assign(window, { photograph });
