// Everything solid in the world: flat-shaded, coloured by its corners.
#pragma keyword _EMISSION
#pragma keyword _SHORE
#pragma value Color _Color = 1 1 1 1 each
#pragma value Float _Blend = 0 each
#pragma value Color _BlendColor = 0 0 0 1 each
#pragma value Float _Desaturation = 0 each
#pragma value Float _LightInfluence = 1 each
#pragma value Float _WindStrength = 0 each
#pragma value Color _EmissionColor = 0 0 0 1 each
#pragma value Float _ReceiveShadows = 1 each
#pragma value Vector _CutPlane = 0 0 0 0 each
#pragma value Vector _Shore = 0 0.2 0 0
#pragma value Color _Cover = 1 1 1 0
#pragma value Texture _MainTex
#pragma value Vector _MainTex_ST = 1 1 0 0

#ifdef VERTEX
void main() {
    vec3 world = ToWorld(a_Position);
    if (_WindStrength > 0.0) {
        // What stands on the ground stays there; the higher, the farther it sways.
        float height = max(world.y - a_Row1.w, 0.0);
        float time = u_Camera.w;
        vec2 gust = vec2(sin(time * 1.7 + world.x * 0.5 + world.z * 0.3), sin(time * 1.3 + world.z * 0.6 + 2.0));
        world.xz += (gust + 0.4 * sin(time * 4.1 + world.zx * 2.3)) * height * height * 0.02 * _WindStrength;
    }
    Finish(world);
}
#endif

#ifdef FRAGMENT
/// Fades by leaving out pixels, so that what fades needs no sorting and keeps its shadow.
bool IsFaded(float opacity) {
    ivec2 cell = ivec2(gl_FragCoord.xy) & 3;
    int order = ((cell.x ^ cell.y) & 1) * 8 + (cell.y & 1) * 4 + (((cell.x ^ cell.y) >> 1) & 1) * 2 + (cell.y >> 1 & 1);
    return opacity < (float(order) + 0.5) / 16.0;
}

#ifdef _SHORE
/// Foam that runs up the beach and back: from the water's height in x, up to y higher.
vec3 InFoam(vec3 base) {
    float time = u_Camera.w;
    float reach = 0.65 + 0.35 * sin(time * 0.9 + v_World.x * 0.45 + sin(v_World.x * 0.21) * 2.0);
    float above = v_World.y - _Shore.x;
    float foam = step(-0.12, above) * step(above, _Shore.y * reach);
    float wet = 1.0 - smoothstep(_Shore.y, _Shore.y * 1.5, above);
    return mix(base * (1.0 - 0.12 * wet), vec3(0.93, 0.91, 0.82), foam * 0.85);
}
#endif

void main() {
    if (IsFaded(_Color.a)) discard;
    if (dot(_CutPlane.xyz, v_World) > _CutPlane.w) discard;
    vec3 base = v_Color.rgb * _Color.rgb * texture(_MainTex, v_Uv * _MainTex_ST.xy + _MainTex_ST.zw).rgb;
#ifdef _SHORE
    base = InFoam(base);
#endif
    vec3 normal = normalize(v_Normal);
    base = mix(base, _Cover.rgb, _Cover.a * smoothstep(0.4, 0.6, normal.y));  // snow or moss, on all that faces up
    base = mix(base, vec3(Grey(base)), _Desaturation);
    vec3 color = ToScreen(ToLinear(base) * LightAt(v_World, normal, _ReceiveShadows > 0.5) * _LightInfluence);
#ifdef _EMISSION
    color += _EmissionColor.rgb;
#endif
    color = mix(color, _BlendColor.rgb, _Blend);
    o_Color = vec4(InFog(color, v_World), 1.0);
}
#endif
