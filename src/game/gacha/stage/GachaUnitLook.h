#pragma once

namespace game {

/// Gives a figure the polish and the rim of light of those who are presented. Whatever glows by itself stays.
class GachaUnitLook final : public Object {
public:
    /// The look of materials drawn with the world's own shader goes over to copies of `polish`.
    static void Apply(SceneObject& figure, const Material& polish, Color rim);
};

}  // namespace game
