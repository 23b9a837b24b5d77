// A lake in facets that rise and fall. The colours' opacity tells how deep one sees.
#pragma blending Transparent
#pragma value Float _Waves = 0.05
#pragma value Color _Glint = 1 0.9 0.7 1

#ifdef VERTEX
void main() {
    vec3 world = ToWorld(a_Position);
    float time = u_Camera.w;
    world.y += _Waves * (sin(world.x * 0.9 + world.z * 0.4 + time * 0.9) + sin(world.z * 1.3 - world.x * 0.5 + time * 1.2));
    Finish(world);
}
#endif

#ifdef FRAGMENT
void main() {
    vec3 normal = normalize(cross(dFdx(v_World), dFdy(v_World)));
    if (normal.y < 0.0) normal = -normal;
    vec3 toCamera = normalize(u_Camera.xyz - v_World);
    vec3 color = ToScreen(ToLinear(v_Color.rgb) * LightAt(v_World, normal, true));
    float edge = pow(1.0 - max(dot(normal, toCamera), 0.0), 4.0);
    color = mix(color, u_FogColor.rgb, edge * 0.7);
    float glint = pow(max(dot(normal, normalize(toCamera + u_ToSun.xyz)), 0.0), 90.0);
    color += _Glint.rgb * glint * SunAt(v_World, normal) * 0.5;
    o_Color = vec4(InFog(color, v_World), min(v_Color.a + edge + glint, 1.0));
}
#endif
