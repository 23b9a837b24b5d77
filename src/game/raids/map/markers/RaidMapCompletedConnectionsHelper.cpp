/*
 * Draws the ways between raids as lines that grow, change colour and bend with their markers.
 * SetConnections builds the lines and counts how deep each lies on the way. Then each Refresh has
 * Follow take look, tint and corners from the raids and markers, and moves Drawn on. Draw only
 * paints what Refresh left behind. A line without corners is out of sight, and the later steps
 * pass over it.
 */
#include "game/raids/map/markers/RaidMapCompletedConnectionsHelper.h"

#include "engine/interface/graphics/Painter.h"
#include "game/raids/map/RaidMapRaidPoint.h"
#include "game/raids/map/markers/RaidMapPointMarkerView.h"

namespace game {

DEFINE_REFLECTION(RaidMapCompletedConnectionsHelper, Graphic, _lineSprite, _lineThickness, _rimThickness, _rimColor,
                  _alignThreshold, _straightLineAngleThreshold, _dash, _completedToCompletedColor,
                  _completedToOpenedColor, _completedToOpenedLootColor, _completedToLockedColor, _openedToLockedColor,
                  _lockedToLockedColor, _revealSeconds, _unlockSeconds, _transitionSeconds)
REGISTER_TYPE(RaidMapCompletedConnectionsHelper);

void RaidMapCompletedConnectionsHelper::SetConnections(const std::vector<RaidMapConnection>& connections) {
    _lines.clear();
    for (const RaidMapConnection& connection : connections) _lines.push_back({connection});
    const int count = static_cast<int>(_lines.size());
    // Walks back from line to line and counts: with A to B and B to C, the first gets 0 and the
    // second 1. In a circle the count stops at the number of lines.
    for (Line& line : _lines) {
        // The way may lead in a circle.
        for (const Line* at = &line; line.Depth < count; ++line.Depth) {
            const auto before = std::ranges::find(_lines, at->From, &Line::To);
            if (before == _lines.end()) break;
            at = &*before;
        }
    }
    MarkForRedraw();
}

// How it looks

std::optional<RaidMapConnectionVisualType> RaidMapCompletedConnectionsHelper::LookOf(const Line& line) {
    using State = RaidMapRaidState;
    const State from = line.From->StateForLines();
    const State to = line.To->StateForLines();
    if (from == State::Completed && to == State::Completed) return Type::CompletedToCompleted;
    if (from == State::Completed && to == State::Opened) {
        return line.To->RaidType() == RaidMapRaidType::LootRaid ? Type::CompletedToOpenedLoot : Type::CompletedToOpened;
    }
    // An end that is open or completed while the start isn't completed gets no line, since the
    // player didn't come to it that way.
    if (to != State::Locked) return {};
    return from == State::Completed ? Type::CompletedToLocked
           : from == State::Opened  ? Type::OpenedToLocked
                                    : Type::LockedToLocked;
}

Color RaidMapCompletedConnectionsHelper::ColorOf(Type look) const {
    switch (look) {
        case Type::CompletedToCompleted:
            return _completedToCompletedColor;
        case Type::CompletedToOpened:
            return _completedToOpenedColor;
        case Type::CompletedToOpenedLoot:
            return _completedToOpenedLootColor;
        case Type::CompletedToLocked:
            return _completedToLockedColor;
        case Type::OpenedToLocked:
            return _openedToLockedColor;
        case Type::LockedToLocked:
            return _lockedToLockedColor;
    }
    return {};
}

// Where it is, and how much of it

void RaidMapCompletedConnectionsHelper::Refresh(float seconds) {
    // The smallest depth among the visible lines that aren't fully drawn. Only lines of that depth
    // grow, so the way unrolls step by step. New lines are left out, or they would hold up the
    // others.
    int next = std::numeric_limits<int>::max();
    for (Line& line : _lines) {
        if (!Follow(line, seconds)) {
            // Out of sight it loses its progress, and draws itself from the start when it comes
            // back.
            line.Drawn = 0;
            line.IsNew = false;
        } else if (line.Drawn < 1 && !line.IsNew) {
            next = std::min(next, line.Depth);
        }
    }
    for (Line& line : _lines) {
        if (line.Corners.empty() || (!line.IsNew && line.Depth != next)) continue;
        // With the default 0.1 seconds, a frame of 0.02 adds a fifth of the line. The clamp keeps
        // finished lines of the same depth at 1.
        line.Drawn = Clamp01(line.Drawn + seconds / (line.IsNew ? _unlockSeconds : _revealSeconds));
        line.IsNew = line.IsNew && line.Drawn < 1;
    }
    MarkForRedraw();
}

bool RaidMapCompletedConnectionsHelper::Follow(Line& line, float seconds) {
    line.Corners.clear();
    const bool isThere = line.From && line.To && line.FromMarker && line.ToMarker;
    const std::optional<Type> look = isThere ? LookOf(line) : std::nullopt;
    // Stored before the markers are checked, so a change that happens out of sight is used up
    // there and doesn't play as new later.
    const std::optional<Type> before = std::exchange(line.Look, look);
    if (!look || !line.FromMarker->IsVisible() || !line.ToMarker->IsVisible()) return false;

    const bool leadsOn = look == Type::CompletedToOpened || look == Type::CompletedToOpenedLoot;
    // The first look has nothing before it, so a raid that was open from the start doesn't count
    // as new. A new line begins again from zero, even if it was fully drawn as a locked one.
    if (before && before != look && leadsOn) {
        line.IsNew = true;
        line.Drawn = 0;
    }
    const ::engine::Color color = ColorOf(*look);
    const bool isFresh = line.Drawn == 0;
    // An undrawn line takes its colour at once. Others go a part of the rest each frame: with 0.3
    // seconds and a frame of 0.02 that is a fifth, which leaves about 4 percent after 0.3 seconds.
    line.Tint = isFresh ? color : line.Tint + (color - line.Tint) * Clamp01(seconds * 3 / _transitionSeconds);
    Route(line);
    return true;
}

void RaidMapCompletedConnectionsHelper::Route(Line& line) const {
    const Vector2 from = line.FromMarker->Place();
    const Vector2 to = line.ToMarker->Place();
    const Vector2 way{std::abs(to.X - from.X), std::abs(to.Y - from.Y)};
    const float slant = std::atan2(way.Y, way.X) * RadiansToDegrees;
    const float straight = _straightLineAngleThreshold;
    // The offsets are absolute, so the slant lies between 0 and 90 degrees. At 100 by 20 it is
    // about 11, within the default 15, and the line stays straight; at 100 by 50 it is about 27,
    // and it bends. A threshold of 0 turns the angle test off.
    if (way.X <= _alignThreshold || way.Y <= _alignThreshold ||
        (straight > 0 && (slant <= straight || slant >= 90 - straight))) {
        line.Corners = {from, to};
        return;
    }
    const Vector2 middle = (from + to) / 2;
    // From (0, 0) to (100, 50) this gives (0, 0), (50, 0), (50, 50), (100, 50); the other way
    // round the corners are (0, 25) and (100, 25).
    if (line.HorizontalFirst) {
        line.Corners = {from, {middle.X, from.Y}, {middle.X, to.Y}, to};
    } else {
        line.Corners = {from, {from.X, middle.Y}, {to.X, middle.Y}, to};
    }
}

// Its picture

void RaidMapCompletedConnectionsHelper::Draw(Painter& painter) const {
    if (!_lineSprite) return;
    // All the rims come first, so that where lines cross, the rim of one doesn't cut through the
    // colour of another.
    for (const bool isRim : {true, false}) {
        for (const Line& line : _lines) DrawLine(painter, line, isRim);
    }
}

void RaidMapCompletedConnectionsHelper::DrawLine(Painter& painter, const Line& line, bool isRim) const {
    float length = 0;
    for (size_t i = 1; i < line.Corners.size(); ++i) length += Distance(line.Corners[i - 1], line.Corners[i]);
    float left = length * line.Drawn;
    for (size_t i = 1; i < line.Corners.size() && left > 0; ++i) {
        const Vector2 from = line.Corners[i - 1];
        const Vector2 to = MoveTowards(from, line.Corners[i], left);
        // Takes off the whole piece, not just the drawn part, so left falls to zero or below at
        // the piece where the line ends. With pieces of 50 each and Drawn at 0.5, 75 is left at
        // first: one whole piece, then 25 of the second.
        left -= Distance(from, line.Corners[i]);
        DrawPiece(painter, line, from, to, isRim);
    }
}

void RaidMapCompletedConnectionsHelper::DrawPiece(Painter& painter, const Line& line, Vector2 from, Vector2 to,
                                                  bool isRim) const {
    const float rim = isRim ? _rimThickness : 0;
    const ::engine::Color tint = isRim ? _rimColor : line.Tint;
    const Vector2 along = (to - from).Normalized();
    const Vector2 side = Vector2{-along.Y, along.X} * (_lineThickness / 2 + rim);
    const auto add = [&](Vector2 a, Vector2 b) {
        // The rim reaches past both ends as well as the sides, so it also closes round the tip of
        // a line or a dash.
        a = a - along * rim;
        b = b + along * rim;
        painter.Add({a - side, a + side, b + side, b - side}, {{0, 0}, {1, 1}}, tint, _lineSprite->Texture());
    };
    const float length = Distance(from, to);
    if (line.Look != Type::CompletedToOpenedLoot) {
        const Vector2 round = along * (_lineThickness / 2);  // closes the corners
        return add(from - round, to + round);
    }
    // Dashes start anew at each corner, and the last one is cut at the end of the piece. With 14
    // and 9 on a length of 50 they begin at 0, 23 and 46, and the third is only 4 long.
    for (float at = 0; at < length; at += _dash.X + _dash.Y) {
        add(from + along * at, from + along * std::min(at + _dash.X, length));
    }
}

}  // namespace game
