// The globe of the raid map. What its mask cuts out isn't there: the zones stand in the holes.
#pragma value Color _Color = 1 1 1 1 each
#pragma value Texture _CutCoverage
#pragma value Float _CutDebug = 0
#pragma value Vector _PlanetCenterWS = 0 0 0 0
#pragma value Float _PlanetRadiusWS = 0

#ifdef VERTEX
out vec3 v_OnPlanet;
void main() {
    v_OnPlanet = a_Position;
    Finish(ToWorld(a_Position));
}
#endif

#ifdef FRAGMENT
in vec3 v_OnPlanet;  // from the planet's middle, in its own axes: the holes turn with it
void main() {
    vec3 fromCenter = v_World - _PlanetCenterWS.xyz;
    vec3 color = v_Color.rgb * _Color.rgb;
    // Nobody gave a mask as long as the radius is 0.
    if (_PlanetRadiusWS > 0.0) {
        vec3 way = normalize(v_OnPlanet);
        vec2 uv = vec2(atan(way.x, way.z) / 6.2831853 + 0.5, asin(clamp(way.y, -1.0, 1.0)) / 3.1415927 + 0.5);
        float cut = textureLod(_CutCoverage, uv, 0.0).r;
        if (_CutDebug > 0.0) {
            color = mix(color, vec3(1.0, 0.0, 1.0), cut);
        } else if (cut > 0.5 && length(fromCenter) > _PlanetRadiusWS * 0.5) {
            discard;
        }
    }
    color = ToScreen(ToLinear(color) * LightAt(v_World, normalize(v_Normal), true));
    float rim = pow(1.0 - max(dot(normalize(v_Normal), normalize(u_Camera.xyz - v_World)), 0.0), 3.0);
    o_Color = vec4(InFog(color + u_SkyLight.rgb * rim * 0.5, v_World), 1.0);
}
#endif
