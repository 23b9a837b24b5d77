// One of the two directions of a glow's blur.
#pragma depth off
#pragma value Texture _MainTex
#pragma value Vector _Step
#pragma value Float _Taps = 8
#pragma value Float _IsEven = 0

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
void main() {
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (float i = -_Taps; i <= _Taps; i += 1.0) {
        float away = i / _Taps;
        float weight = _IsEven > 0.0 ? 1.0 : exp(-away * away * 3.0);
        sum += texture(_MainTex, v_Uv + _Step.xy * away) * weight;
        weights += weight;
    }
    o_Color = sum / weights;
}
#endif
