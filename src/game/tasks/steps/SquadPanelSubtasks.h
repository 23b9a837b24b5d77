#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/guidance/HandMark.h"
#include "game/tasks/steps/HandSubtask.h"

// Lessons on the squad panel. A hand leads to the end of each step from wherever the player is: who closes the panel or
// a unit's card on the way is led back, and what she did in another way counts, too.

namespace game {

class ITutorialRegistry;
class SquadPanelUI;
class SquadUnitCard;

/// What the steps share, and how the hand is called on each thing to press.
struct SquadLesson {
    SquadLesson(Container& container, std::string openPanel);

    SquadService& Squad;
    IMessagingService& Messages;
    IResourcesService& Resources;
    ITutorialProvider& Tutorials;
    ITutorialRegistry& Parts;
    std::string OpenPanel;
    float MaskAlpha = 0.8f;  // how dark all else becomes when a card is to be pressed
};

class SquadPanelSubtask : public HandSubtask {
public:
    SquadPanelSubtask(const std::string& taskId, const SquadLesson& lesson, std::string line = "")
        : HandSubtask(taskId, lesson.Tutorials, "", std::move(line)), Lesson(lesson), _mark(lesson.Parts) {}
    void Dispose() override;

protected:
    void Initialize() override;
    void LeadOn() final;
    /// What the hand taps on. Empty: nothing.
    struct Press {
        std::string Name;              // the hand's
        Ref<SquadUnitCard> Card = {};  // that has the name only now; none: always
    };
    static Press On(const Ref<SquadUnitCard>& card, const char* name) { return card ? Press{name, card} : Press(); }
    /// While the panel is open.
    virtual Press Next(const SquadPanelUI& panel) const = 0;
    /// None while it is closed.
    Ref<SquadPanelUI> OpenPanel() const;
    /// What the player has of the unit that is shown in full. Null while none is.
    const UnitCardData* UnitInFull() const;

    const SquadLesson Lesson;

private:
    Subscriptions _panel;
    HandMark _mark;
};

class SquadWindowOpenSubtask final : public SquadPanelSubtask {
public:
    /// The message may be empty.
    SquadWindowOpenSubtask(const std::string& taskId, const SquadLesson& lesson, std::string message)
        : SquadPanelSubtask(taskId, lesson, std::move(message)) {}
    bool CanAutoComplete() override { return static_cast<bool>(OpenPanel()); }

private:
    Press Next(const SquadPanelUI&) const override { return {}; }
};

/// Choose one of the own units that stays at home. Done as well when there is none.
class SquadUnitCardSelectSubtask final : public SquadPanelSubtask {
public:
    using SquadPanelSubtask::SquadPanelSubtask;
    bool CanAutoComplete() override;

private:
    Press Next(const SquadPanelUI& panel) const override;
};

/// Take a unit along.
class SquadUnitCardEquipSubtask final : public SquadPanelSubtask {
public:
    SquadUnitCardEquipSubtask(const std::string& taskId, const SquadLesson& lesson, std::string equip)
        : SquadPanelSubtask(taskId, lesson), _equip(std::move(equip)) {}
    bool CanAutoComplete() override;

private:
    void Initialize() override;
    Press Next(const SquadPanelUI& panel) const override;
    std::string _equip;
};

/// Choose one of the squad that has the cards for its next level. Done as well when there is none.
class SquadUpgradeUnitCardSelectSubtask final : public SquadPanelSubtask {
public:
    using SquadPanelSubtask::SquadPanelSubtask;
    bool CanAutoComplete() override;

private:
    Press Next(const SquadPanelUI& panel) const override;
};

/// Makes sure that the upgrade of the unit that is shown can be paid.
class SquadUnitGrantUpgradeOrbsSubtask final : public BaseSubtask {
public:
    SquadUnitGrantUpgradeOrbsSubtask(const std::string& taskId, const SquadLesson& lesson)
        : BaseSubtask(taskId), _lesson(lesson) {}
    bool CanAutoComplete() override { return true; }
    static void Grant(const SquadLesson& lesson);

private:
    void Initialize() override { Grant(_lesson); }
    const SquadLesson _lesson;
};

/// Improve a unit of the squad.
class SquadUnitCardUpgradeSubtask final : public SquadPanelSubtask {
public:
    using SquadPanelSubtask::SquadPanelSubtask;
    bool CanAutoComplete() override;

private:
    void Initialize() override;
    void Provide() override;
    int SumOfLevels() const;
    Press Next(const SquadPanelUI& panel) const override;
    std::optional<int> _levelsBefore;  // none before it begins
};

class SquadPanelCloseSubtask final : public SquadPanelSubtask {
public:
    /// Without a name for the hand it isn't shown.
    SquadPanelCloseSubtask(const std::string& taskId, const SquadLesson& lesson, std::string close)
        : SquadPanelSubtask(taskId, lesson), _close(std::move(close)) {}
    bool CanAutoComplete() override { return !OpenPanel(); }

private:
    Press Next(const SquadPanelUI&) const override;
    std::string _close;
};

}  // namespace game
