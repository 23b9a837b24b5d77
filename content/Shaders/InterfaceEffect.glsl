// Interface pictures that are grey, flash or are blurred.
#pragma blending Transparent
#pragma sides both
#pragma value Texture _MainTex
#pragma value Vector _MainTex_ST = 1 1 0 0
#pragma value Float _Desaturation = 0
#pragma value Color _FlashColor = 1 1 1 0
#pragma value Float _BlurSize = 0

#ifdef VERTEX
void main() { Finish(a_Position); }
#endif

#ifdef FRAGMENT
vec4 ReadPicture(vec2 uv) {
    if (_BlurSize <= 0.0) return texture(_MainTex, uv);
    vec2 reach = _BlurSize * 6.0 / vec2(textureSize(_MainTex, 0));
    vec4 sum = vec4(0.0);
    for (int y = -2; y <= 2; ++y) {
        for (int x = -2; x <= 2; ++x) {
            vec4 color = texture(_MainTex, uv + vec2(x, y) * 0.5 * reach);
            sum += vec4(color.rgb * color.a, color.a);
        }
    }
    return vec4(sum.rgb / max(sum.a, 1e-4), sum.a / 25.0);
}

void main() {
    vec4 color = v_Color * ReadPicture(v_Uv * _MainTex_ST.xy + _MainTex_ST.zw);
    color.rgb = mix(color.rgb, vec3(Grey(color.rgb)), _Desaturation);
    o_Color = vec4(mix(color.rgb, _FlashColor.rgb, _FlashColor.a), color.a);
}
#endif
