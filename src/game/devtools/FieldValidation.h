#pragma once

namespace game {

/// A check for developers: that designers set all references of a component. Players' builds leave it out.
struct SerializedFieldValidationDebugHelper {
    /// Throws with the first described reference that is unset or dead and isn't listed as optional. The type must be
    /// registered.
    static void ValidateRequiredSerializeFields(const Object* owner,
                                                std::initializer_list<std::string_view> optional = {});
};

}  // namespace game
