#pragma once

#include "game/raids/map/IRaidPanel.h"
#include "game/ui/raids/LootSmartView.h"
#include "game/ui/toolkit/informer/UIInformerMessageType.h"

namespace game {

class CostButton;
class IRaidMapTutorialFlowService;
class ITutorialRegistry;
class TutorialPointerTarget;

/// What a raid gives and asks for, and the button that flies there. Kinds of raids add their own.
class RaidMapRaidInfoPanelView : public Component, public IRaidPanel {
public:
    struct Services : Dependencies {
        Ref<ITotalPowerProvider> Power;
        Ref<ITransportService> Transport;
        Ref<IMessagingService> Messages;
        Ref<IRaidMapTutorialFlowService> Lessons;
        Ref<ITutorialRegistry> Tutorials;
    };
    void Construct(Services services) { this->services = std::move(services); }

    void Show(const Ptr<RaidMainInfo>& raid, bool isOpen, Delegate<void(const ResourceCapacity&)> start,
              Delegate<void()> close) override;
    void Hide() override;

    void OnWake() override;
    DECLARE_REFLECTION(RaidMapRaidInfoPanelView)

protected:
    /// What it costs and how strong she must be, where that isn't as the raid's file says.
    virtual ResourceCapacity Price() const;
    virtual int PowerRequired() const;
    virtual void ApplyPanelSpecificData() = 0;
    /// There is something that she must do elsewhere before: then the button isn't shown at all.
    virtual Ptr<LocalizationTextSetter> LockMessage() const { return {}; }
    /// What else is missing, besides her own power and the price.
    virtual std::optional<UIInformerMessageType> BlockedBy() const { return {}; }

    void Refresh();
    /// "2/3", the first in red when it is less; alone where nothing is asked for.
    std::string Compare(int current, int required) const;

    Services services;
    Ptr<RaidMainInfo> raid;  // none while it is hidden

private:
    bool HasEnoughPower() const;
    UIInformerMessageType WhatIsMissing() const;
    UIInformerMessageType ResolveInactiveClickMessage() const;
    void Start();
    void Dismiss();
    void SetLessonTarget(bool isWanted);

    Ref<SceneObject> _root;
    Ref<CostButton> _startButton;
    Ref<BaseButton> _closeButton;
    Ref<Label> _titleText;
    Ref<Label> _requiredPowerText;
    Color _currentEnoughColor = Color::White;
    Color _currentNotEnoughColor{1, 0, 0, 1};
    std::vector<Ref<LootSmartView>> _resourceCounters;
    Ref<SceneObject> _noteRoot;  // in the button's place
    Ref<Label> _noteText;
    Ptr<LocalizationTextSetter> _wonMessage;

    bool _isOpen = false;
    Delegate<void(const ResourceCapacity&)> _startAction;
    Delegate<void()> _closeAction;
    Subscriptions _whileShown;
    Ref<TutorialPointerTarget> _lessonTarget;
};

}  // namespace game
