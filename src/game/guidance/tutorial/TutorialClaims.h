#pragma once

namespace game {

class ITutorialPart;

/// The tutorials that want the same thing, the hand or the mask. The last one has it, and who lost it to another one
/// gets it back.
template <class Wish>
class TutorialClaims {
public:
    /// `isOverwriteExist`: also takes it from another tutorial, else it comes after them.
    void Add(const ITutorialPart& part, Wish wish, bool isOverwriteExist) {
        _claims.insert(isOverwriteExist ? _claims.end() : _claims.begin(), {&part, std::move(wish)});
    }
    void Remove(const ITutorialPart& part) {
        std::erase_if(_claims, [&part](const Claim& claim) { return claim.Part == &part; });
    }
    /// An empty one when nobody wants it.
    Wish Current() const { return _claims.empty() ? Wish() : _claims.back().Wanted; }

private:
    struct Claim {
        const ITutorialPart* Part;  // compared only
        Wish Wanted;
    };
    std::vector<Claim> _claims;
};

}  // namespace game
