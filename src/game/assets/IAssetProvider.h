#pragma once

#include "game/assets/ProgressOperation.h"

namespace game {

/// Loads what designers give, by key: assets, templates, and components of a template's root. Every load is an
/// operation that carries its result and can be handed back to release it.
///
/// A missing asset is no exception: the operation has failed and says why, and its task ends without a result. What is
/// never released stays for the run.
class IAssetProvider {
public:
    template <class T>
    using Operation = Ptr<ResultProgressOperation<Ptr<T>>>;
    template <class T>
    using ListOperation = Ptr<ResultProgressOperation<std::vector<Ptr<T>>>>;

    virtual ~IAssetProvider() = default;

    /// Finished when it comes back.
    template <class T>
    Operation<T> Load(std::string_view key) {
        const auto operation = New<ResultProgressOperation<Ptr<T>>>(NextControlId());
        operation->SetResult(Cast<T>(LoadObject(*operation, key, KindOf<T>())));
        operation->SetTask(Task<Ptr<T>>::Done(operation->Result()));
        return operation;
    }
    /// Finishes in a later frame, also for an asset that is in memory.
    template <class T>
    Operation<T> LoadAsync(std::string_view key) {
        const auto operation = New<ResultProgressOperation<Ptr<T>>>(NextControlId());
        operation->SetTask(Finish<T>(operation, LoadObjectAsync(operation, std::string(key), KindOf<T>())));
        return operation;
    }
    /// Of a folder and those below it, in the order of their keys. Fails when there are none.
    template <class T>
    ListOperation<T> LoadAll(std::string_view path) {
        const auto operation = New<ResultProgressOperation<std::vector<Ptr<T>>>>(NextControlId());
        std::vector<Ptr<T>> found;
        for (const Ptr<Object>& object : LoadObjects(*operation, path, KindOf<T>())) found.push_back(Cast<T>(object));
        operation->SetTask(Task<std::vector<Ptr<T>>>::Done(found));
        operation->SetResult(std::move(found));
        return operation;
    }
    /// Once for each operation that succeeded; anything else throws. Others who loaded the same key keep their asset.
    virtual void Release(const ProgressOperation& handle) = 0;

protected:
    struct Kind {
        std::string Name;
        bool IsComponent;
        /// The asset, or the component that was asked for; none if it is something else.
        Ptr<Object> (*Pick)(const Ptr<Object>& asset);
    };

    virtual int NextControlId() = 0;
    // These set the operation's status and error.
    virtual Ptr<Object> LoadObject(ProgressOperation& operation, std::string_view key, Kind kind) = 0;
    virtual Task<Ptr<Object>> LoadObjectAsync(Ref<ProgressOperation> operation, std::string key, Kind kind) = 0;
    virtual std::vector<Ptr<Object>> LoadObjects(ProgressOperation& operation, std::string_view path, Kind kind) = 0;

private:
    template <class T>
    static Kind KindOf() {
        return {NameOfType(typeid(T)), std::is_base_of_v<Component, T>,
                [](const Ptr<Object>& asset) -> Ptr<Object> { return Assets::As<T>(asset); }};
    }
    /// Ends also when nobody keeps the operation.
    template <class T>
    static Task<Ptr<T>> Finish(Ref<ResultProgressOperation<Ptr<T>>> operation, Task<Ptr<Object>> load) {
        const Ptr<T> result = Cast<T>(co_await load);
        if (operation) {
            operation->SetResult(result);
            operation->CallCompleteOperation();
        }
        co_return result;
    }
};

}  // namespace game
