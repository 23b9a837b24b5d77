// Bakes which parts of a planet's surface are cut out: those inside one of the cubes. The picture is a map of the globe,
// longitude to the right and latitude upwards.
#pragma blending Transparent
#pragma sides both
#pragma value Texture _MainTex
#pragma value Matrices _CubeMatrices 128
#pragma value Int _CubeCount = 0
#pragma value Float _MeshRadius = 1
#pragma value Float _EdgeSoftness = 0.02

#ifdef VERTEX
void main() { Finish(a_Position); }
#endif

#ifdef FRAGMENT
void main() {
    vec2 angle = vec2((v_Uv.x * 2.0 - 1.0) * 3.1415927, (v_Uv.y - 0.5) * 3.1415927);
    vec3 point = vec3(cos(angle.y) * sin(angle.x), sin(angle.y), cos(angle.y) * cos(angle.x)) * _MeshRadius;
    float cut = 0.0;
    for (int i = 0; i < _CubeCount; ++i) {
        vec3 inCube = abs((_CubeMatrices[i] * vec4(point, 1.0)).xyz);
        float beyond = max(inCube.x, max(inCube.y, inCube.z)) - 0.5;
        cut = max(cut, 1.0 - smoothstep(-_EdgeSoftness, _EdgeSoftness, beyond));
    }
    o_Color = vec4(vec3(cut), 1.0);
}
#endif
