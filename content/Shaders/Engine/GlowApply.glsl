// The blurred glow around its things, but not over them.
#pragma blending Transparent
#pragma sides both
#pragma value Texture _MainTex
#pragma value Texture _MaskTex
#pragma value Float _HasOutline = 1

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
void main() {
    vec4 glow = texture(_MainTex, v_Uv);
    float outside = 1.0 - smoothstep(0.0, 0.5, texture(_MaskTex, v_Uv).a);
    float strength = min(glow.a * 1.6, 1.0);
    if (_HasOutline > 0.0) strength = max(strength, smoothstep(0.24, 0.34, glow.a));
    o_Color = vec4(glow.rgb / max(glow.a, 1e-4), strength * outside);
}
#endif
