#pragma once

namespace game {

struct ResourceCapacity;

/// A cell with a piece of loot: its icon, and how much of it there is.
class LootSmartView final : public Component {
public:
    void Refresh(const Ptr<ResourceData>& resource, int amount);
    /// "12/20"
    void Refresh(const Ptr<ResourceData>& resource, int amount, int capacity);

    DECLARE_REFLECTION(LootSmartView)

private:
    void Show(const Ptr<ResourceData>& resource, const std::string& amount);

    Ref<SceneObject> _resourceView;
    Ref<Image> _icon;
    Ref<Label> _countText;
    std::string _prefix = "x";
};

/// Spreads loot over a row of cells. What has no cell isn't shown, and cells without loot are hidden.
struct LootSmartViewBinder {
    using Views = std::vector<Ref<LootSmartView>>;

    /// `emptyView`, if there is one, is shown instead when there is nothing.
    static void BindLoot(const Views& views, const std::vector<ResourceCapacity>& resources,
                         const Ref<SceneObject>& emptyView);
    static void HideAll(const Views& views);
    static void ToggleEmpty(const Ref<SceneObject>& emptyView, bool hasAny);
};

}  // namespace game
