#pragma once

#include <algorithm>
#include <limits>
#include <vector>

namespace game {

/// How long each frame of a play took at its best, after several plays of the same seed. Other programs and the machine
/// itself lengthen single frames by milliseconds, but hardly the same one each time.
class BestFrames {
public:
    void Add(const std::vector<double>& play) {
        _frames.resize(std::max(_frames.size(), play.size()), std::numeric_limits<double>::infinity());
        for (size_t i = 0; i < play.size(); ++i) _frames[i] = std::min(_frames[i], play[i]);
    }
    double At(size_t frame) const { return _frames.at(frame); }
    double Longest() const { return std::ranges::max(_frames); }
    double Median() const {
        std::vector<double> sorted = _frames;
        std::ranges::sort(sorted);
        return sorted[sorted.size() / 2];
    }

private:
    std::vector<double> _frames;
};

}  // namespace game
