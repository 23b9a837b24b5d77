// Lays smoothed occlusion over the picture as a cool shadow.
#pragma blending Multiply
#pragma sides both
#pragma value Texture _MainTex
#pragma value Vector _TexelSize
#pragma value Float _Intensity = 0.7

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
void main() {
    float hidden = 0.0;
    for (int y = -1; y <= 2; ++y) {
        for (int x = -1; x <= 2; ++x) hidden += textureLod(_MainTex, v_Uv + (vec2(x, y) - 0.5) * _TexelSize.xy, 0.0).r;
    }
    o_Color = vec4(mix(vec3(1.0), vec3(0.1, 0.12, 0.2), hidden / 16.0 * _Intensity), 1.0);
}
#endif
