// What is brighter than the threshold, at half the size.
#pragma depth off
#pragma value Texture _MainTex
#pragma value Vector _TexelSize
#pragma value Float _Threshold = 1

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
vec3 Bright(vec2 offset) {
    vec3 color = min(texture(_MainTex, v_Uv + offset * _TexelSize.xy).rgb, 4.0);
    float most = max(color.r, max(color.g, color.b));
    return color * max(most - _Threshold, 0.0) / max(most, 1e-4);
}
void main() {
    o_Color = vec4((Bright(vec2(-1, -1)) + Bright(vec2(1, -1)) + Bright(vec2(-1, 1)) + Bright(vec2(1, 1))) * 0.25, 1.0);
}
#endif
