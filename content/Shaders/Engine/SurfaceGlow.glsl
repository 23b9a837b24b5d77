// A colour over a highlighted surface, and a glow towards its silhouette.
#pragma value Color _OverlayColor = 0 0 0 0
#pragma value Color _InnerGlowColor = 0 0 0 0
#pragma value Vector _Round

#ifdef FRAGMENT
void main() {
    // Without its facets it counts as a ball around the middle.
    vec3 normal = normalize(_Round.w > 0.0 ? v_World - _Round.xyz : v_Normal);
    float edge = 1.0 - abs(dot(normal, normalize(u_Camera.xyz - v_World)));
    float inner = _InnerGlowColor.a * edge * edge;
    float over = _OverlayColor.a;
    float both = over + inner * (1.0 - over);
    o_Color = vec4((_OverlayColor.rgb * over + _InnerGlowColor.rgb * inner * (1.0 - over)) / max(both, 1e-4), both);
}
#endif
