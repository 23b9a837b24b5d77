#pragma once

namespace game {

class ISubtask;
class SubtaskView;

/// A row for each step of the task that can be taken now. Its kinds are the templates in `content/UI/Subtasks/`.
class SubtaskPanelController final : public Component {
public:
    void Construct(IAssetProvider& assetProvider, Container& container);

    void Show();
    void Hide();
    void OnTaskStart(ITask& task);
    void OnTaskComplete();

    const std::vector<Ref<SubtaskView>>& Views() const { return _views; }

private:
    void Redraw(const std::vector<Ptr<ISubtask>>& subtasks);
    void CreateView(const Ptr<ISubtask>& subtask);
    void Clear();

    Ref<CanvasGroup> _content;
    Ref<Transform> _layoutGroup;

    std::vector<Ptr<SubtaskView>> _templates;
    Ref<Container> _container;
    std::vector<Ref<SubtaskView>> _views;
    Subscriptions _task;
    DECLARE_REFLECTION(SubtaskPanelController)
};

}  // namespace game
