#pragma once

namespace game {

/// What must be quiet for how long before an offer that she didn't ask for. Seconds of play.
struct OfferMoment {
    double After = 0;  // so long after what led to it,
    double Rest = 8;   // when she hasn't run, fought, broken anything, been led or asked anything for so long,
    double Latest = std::numeric_limits<double>::infinity();  // but not later than so long after what led to it
};

struct OfferMoments {
    /// She looks at what she has done, icons of the reward fly, and the next quest may begin with a look at its goal.
    static constexpr OfferMoment Quest{.After = 10, .Latest = 20};
    /// The next wave is announced soon.
    static constexpr OfferMoment Wave{.After = 1.5, .Rest = 2};
    /// She looks after what waited for her.
    static constexpr OfferMoment FirstOfTheDay{.After = 60};
    static constexpr OfferMoment AnyTime{};
    /// Until her rest begins: who has just lost a fight wants to win it, not to buy.
    static constexpr double AfterFall = 30;
};

}  // namespace game
