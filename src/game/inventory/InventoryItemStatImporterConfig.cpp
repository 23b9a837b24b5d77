#include "game/inventory/InventoryConfigs.h"

namespace game {

/// Where designers keep the tables of equipment, for the tools that bring them into its configuration. The running game
/// doesn't read it.
class InventoryItemStatImporterConfig final : public Asset {
public:
    struct Table {
        std::string CsvFileName;
        std::string SheetUrl;
        REFLECT(Table, CsvFileName, SheetUrl)
    };
    Table BaseStats{"InventoryItemBaseStats.csv", ""};
    Table RarityStats{"InventoryItemRarityStats.csv", ""};
    Table ConstantStats{"InventoryItemConstantStats.csv", ""};
    Table ItemDescriptions{"InventoryItemDescription.csv", ""};
    Table UpgradeCosts{"InventoryUpgradesCost.csv", ""};
    Ptr<InventoryItemsConfig> ItemsConfig;  // is filled; it holds the prices of upgrades, too

    REFLECT(InventoryItemStatImporterConfig, BaseStats, RarityStats, ConstantStats, ItemDescriptions, UpgradeCosts,
            ItemsConfig)
};
REGISTER_TYPE(InventoryItemStatImporterConfig);

}  // namespace game
