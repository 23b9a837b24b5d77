// Brings a finished picture to the screen or into a texture, whatever their size.
#pragma depth off
#pragma value Texture _MainTex
#pragma value Float _KeepsOpacity = 0

#ifdef VERTEX
void main() { CoverPicture(0.0); }
#endif

#ifdef FRAGMENT
void main() {
    vec4 color = texture(_MainTex, v_Uv);
    // Textures hold colours that aren't multiplied with their opacity.
    if (_KeepsOpacity > 0.0 && color.a > 0.0) color.rgb /= color.a;
    o_Color = vec4(color.rgb, _KeepsOpacity > 0.0 ? color.a : 1.0);
}
#endif
