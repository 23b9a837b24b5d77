/*
 * Declares the lookup that lays remote balance values over enemy records.
 */
#pragma once

#include "game/entities/enemies/EnemyRemoteData.h"

namespace game {

class EnemyRemoteContainerService final : public Object, public IEnemyRemoteContainer {
public:
    explicit EnemyRemoteContainerService(Optional<IEnemyRemoteProvider> remoteProvider)
        : _remoteProvider(std::move(remoteProvider)) {}

    void Initialize() override;
    Ptr<IEnemyData> GetData(const Ptr<EnemyData>& data) const override;

private:
    // May be empty: the map then stays empty too, and GetData hands records back as they are.
    Ref<IEnemyRemoteProvider> _remoteProvider;
    std::unordered_map<std::string, EnemyRemoteCell> _cellMap;  // by the enemy's id
};

}  // namespace game
