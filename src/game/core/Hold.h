#pragma once

namespace game {

/// For the two events of a hold: nobody else can raise them.
class HoldEvent {
    template <class, class>
    friend class Hold;
    HoldEvent() = default;
};

/// Something that stands still for as long as anybody holds it. The first hold raises `Taken`, the end of the last one
/// raises `Free`.
///
///     HeroControl _control{"the first gun"};  // a member of whoever needs it, or a local of a coroutine
///     _control.Take();
///     _control.Release();  // its end does the same
///
/// Who hears the events asks IsFree: it may have been taken again meanwhile.
template <class Taken, class Free>
class Hold {
public:
    explicit Hold(std::string_view who) : _who(who) {}
    Hold(Hold&& other) noexcept : _who(other._who), _isTaken(std::exchange(other._isTaken, false)) {}
    ~Hold() { Release(); }

    void Take() {
        if (std::exchange(_isTaken, true)) return;
        List().push_back(_who);
        if (List().size() == 1) Raise<Taken>();
    }
    void Release() {
        if (!std::exchange(_isTaken, false)) return;
        List().erase(std::ranges::find(List(), _who));
        if (List().empty()) Raise<Free>();
    }

    bool IsTaken() const { return _isTaken; }

    static bool IsFree() { return List().empty(); }
    /// For who wonders why it isn't free.
    static const std::vector<std::string_view>& Holders() { return List(); }

private:
    static std::vector<std::string_view>& List() {
        static std::vector<std::string_view> list;
        return list;
    }
    template <class Event>
    static void Raise() {
        CallGuarded(Delegate<void()>(Bind([] { EventHolder<Event>::CallEvent({}); })));
    }

    std::string_view _who;
    bool _isTaken = false;
};

}  // namespace game
