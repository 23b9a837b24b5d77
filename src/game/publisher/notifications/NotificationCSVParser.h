#pragma once

#include "engine/phone/INotifications.h"

namespace game {

class IPlayerSessionPredictorService;

/// Reads the table of weekly reminders: day;firetime;interval; then a title and a text for each language. Their ids are
/// the numbers of their lines. A line that can't be read is left out, with an error in the log.
class NotificationCSVParser {
public:
    /// Without a predictor the hour at which the player usually comes is the present one.
    explicit NotificationCSVParser(Ref<IPlayerSessionPredictorService> predictor) : _predictor(std::move(predictor)) {}
    /// None for a table without English texts.
    std::optional<std::vector<Notification>> Parse(std::string_view table, std::string_view language) const;

private:
    Notification ParseRow(const std::vector<std::string>& cells, size_t title) const;
    DateTime ParseFireTime(const std::vector<std::string>& cells) const;

    Ref<IPlayerSessionPredictorService> _predictor;
};

}  // namespace game
