// Where a highlighted thing is in the picture, with the colour of its glow.
#pragma value Color _MaskColor = 1 1 1 1
#pragma value Texture _DepthTex
#pragma value Vector _MaskTexel
#pragma value Float _ThroughObjects = 0

#ifdef FRAGMENT
float Distance(float depth) {
    float near = u_Depth.x;
    float far = u_Depth.y;
    return 2.0 * near * far / (far + near - (depth * 2.0 - 1.0) * (far - near));
}
void main() {
    if (_ThroughObjects == 0.0) {
        // The mask is coarser than the scene: what lies a little deeper is still the thing itself.
        float here = Distance(gl_FragCoord.z);
        if (here > Distance(texture(_DepthTex, gl_FragCoord.xy * _MaskTexel.xy).r) * 1.01 + 0.1) discard;
    }
    o_Color = vec4(_MaskColor.rgb * _MaskColor.a, _MaskColor.a);
}
#endif
