#pragma once

#include "support/Visit.h"

namespace game {

class DefaultEnemyController;

/// Fights as a good player does, thinking three times a second: she circles at her gun's range, steps out of reach of
/// claws and aside from guns, and stays near where she began. All else is up to somebody else.
class Mover {
public:
    Mover(Visit& visit, Vector3 home) : _visit(visit), _home(home) {}
    ~Mover() {
        if (_hand) _hand->Release(_thumb);
    }

    /// False when there is nobody to fight near her.
    bool Act();

private:
    using Enemies = std::vector<Ref<DefaultEnemyController>>;

    Vector3 BestWay(const Enemies& enemies) const;
    float Harm(Vector3 way, const Enemies& enemies) const;
    void Steer(Vector3 way);
    bool LetGo();

    Visit& _visit;
    Vector3 _home;
    std::optional<TestHand> _hand;  // while it is down
    Vector2 _thumb;
    Vector3 _last;
};

}  // namespace game
