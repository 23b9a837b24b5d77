#pragma once

namespace game {

class ITutorialRegistry;

/// Gives an element the name that a Hand asks for, and takes it back: for cards and things that are to be pressed only
/// now. Whatever is always pressed in the same place has its name in content. It goes with its owner.
class HandMark {
public:
    explicit HandMark(ITutorialRegistry& parts) : _parts(parts) {}
    HandMark(const HandMark&) = delete;
    ~HandMark() { Clear(); }

    /// Takes the place of the one before. The same once more changes nothing, and without an element there is none.
    void Put(const Ref<SceneObject>& element, const std::string& name, float darkness);
    void Clear() { Put({}, "", 0); }

private:
    ITutorialRegistry& _parts;
    Ref<SceneObject> _element;
    std::string _name;
};

}  // namespace game
