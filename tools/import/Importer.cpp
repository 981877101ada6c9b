#include "tools/import/Importer.h"

#include "definitions/Boosters.h"
#include "definitions/ChestFiller.h"
#include "definitions/Collections.h"
#include "definitions/GameEvents.h"
#include "definitions/GameUpdates.h"
#include "definitions/GlobalConstants.h"
#include "definitions/Levels.h"
#include "definitions/Managers.h"
#include "definitions/QuestTriggers.h"
#include "definitions/Rewards.h"
#include "definitions/Shelter.h"
#include "definitions/Shop.h"
#include "definitions/ThematicEvents.h"
#include "definitions/Tutorial.h"
#include "definitions/Types.h"
#include "definitions/Valley.h"
#include "engine/core/FieldWalk.h"
#include "engine/core/Text.h"
#include "engine/device/Folder.h"
#include "foundation/CellGetters.h"
#include "foundation/SheetImport.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

using namespace definitions;
using namespace foundation;

namespace {

using Names = std::vector<std::string_view>;

// The names of an object's fields.
class FieldNames final : public FieldWalk {
public:
    bool Has(std::string_view name) const {
        return std::ranges::any_of(_names,
                                   [name](std::string_view one) { return EqualIgnoreCase(one, name); });
    }

protected:
    bool Enter(std::string_view name) override {
        _names.push_back(name);
        return false;
    }

private:
    Names _names;
};

class Importer {
public:
    explicit Importer(const Folder& data) : _data(data) {}

    Import import;

    void Run() {
        _chests = Read<std::vector<ChestModel>>("chests/chests.json");
        const std::vector<ManagerModel> managers = Managers();
        Write("Managers", managers);
        Write("CollectionItemsList",
              CollectionItemsListModel{Rows<CollectionItemModel>("collections/cards.csv"),
                                       Rows<CollectionResultItemModel>("collections/results.csv")});
        Write("Collections", Collections());
        Levels(managers);
        Write("BuildingResources", Rows<BuildingResourceModel>("buildings/resources.csv"));
        Write("ThematicEventsRanks", Ranks());
        Write("ThematicEventsLeaderboard", Leaderboard());
        Write("InApps", Rows<InAppModel>("shop/inapps.csv"));
        Write("ShopViews", Rows<ShopViewItemModel>("shop/views.csv"));
        Copy<std::vector<ChestModel>>("Chests", "chests/chests.json");
        Copy<ShopModel>("Shop", "shop/shop.json");
        Copy<std::vector<OneTimeManagerOfferModel>>("OneTimeManagerOffer",
                                                    "shop/one_time_manager_offer.json");
        Copy<GlobalConstants>("GlobalConstants", "constants/global_constants.json");
        Copy<PlayerModel>("Player", "player/player.json");
        Copy<std::vector<ThematicEventModel>>("ThematicEvents", "thematic_events/events.json");
        Copy<GameUpdateVersionListModel>("GameUpdateActions", "constants/game_updates.json");
        Copy<std::vector<GameEventChannelModel>>("GameConfigs", "event_channels/event_channels.json");
        Copy<BoostersDef>("Boosters", "boosters/boosters.json");
        Copy<DailyBonusesDef>("DailyBonuses", "daily_bonuses/daily_bonuses.json");
        Copy<ShelterMiniGameDef>("ShelterMiniGame", "shelter/shelter.json");
        Copy<std::vector<TutorialChapter>>("TutorialConfig", "tutorial/chapters.json");
        RemoteConfig();
        for (const std::string& file : _data.List("valleys")) {
            const auto valley = Read<Valley>("valleys/" + file);
            Write(Numbered("Valley_", valley.level), valley);
        }
    }

private:
    // The game's built-in substitute for the operator's configuration: the same tables, and only
    // advertisements that the player asks for, so no pauses between them.
    void RemoteConfig() {
        constexpr const char* file = "event_channels/event_channels.json";
        auto channels = Read<std::vector<GameEventChannelModel>>(file);
        FillChests(channels, file);
        const auto production = std::ranges::find(channels, "production", &GameEventChannelModel::id);
        const std::string channel =
            production == channels.end() ? "null" : WriteJson(DataTypes(), *production, JsonForm::Data);
        import.documents["default_config.json"] =
            R"({"calver": "built-in", "bundle_version": "", "blocks": [
{"type": "economy", "block_calver": "", "block_configs": [
{"name": "Booster", "json_config": )" +
            import.documents["Boosters.json"] + R"(},
{"name": "DailyBonuses", "json_config": )" +
            import.documents["DailyBonuses.json"] + R"(}]},
{"type": "advertising", "block_calver": "", "block_configs": [
{"name": "Monetization", "json_config": )" +
            channel + R"(},
{"name": "InterstitialParameters", "json_config": {"InterstitialParameters": {"Enabled": false}}}]}]}
)";
    }

    // Goes on after a mistake, so that one run shows them all.
    template<class F>
    void Try(F read) {
        try {
            read();
        } catch (const RowValueException& mistake) {
            import.mistakes.push_back(mistake.what());
        }
    }

    template<class T>
    T Read(const std::string& file) {
        T object;
        JsonMistakes mistakes;
        ReadJson(file, _data.Read(file).value_or(""), DataTypes(), object, mistakes, JsonForm::Data);
        std::ranges::copy_if(mistakes, std::back_inserter(import.mistakes), [&](const std::string& one) {
            return std::ranges::count(import.mistakes, one) == 0;  // some files are read twice
        });
        return object;
    }

    RawTable Sheet(const std::string& file) { return RawTable(file, _data.Read(file).value_or("")); }

    // The sheet's rows. An unknown column is a mistake: each must be a field or one of `others`.
    template<class... T>
    std::vector<RawTableRow> KnownRows(const std::string& file, const Names& others = {}) {
        std::vector<RawTableRow> rows;
        Try([&] {
            const RawTable table = Sheet(file);
            FieldNames fields;
            (T().Visit(fields), ...);
            for (const std::string& column : table.Headers()) {
                if (!column.empty() && !fields.Has(column) && std::ranges::count(others, column) == 0) {
                    throw RowValueException("Nobody knows the column '" + column + "' of " + table.Name());
                }
            }
            for (const RawTableRow& row : table.Rows()) {
                if (!row.IsEmpty() && row.Cells().size() != row.Headers().size()) {
                    const bool more = row.Cells().size() > row.Headers().size();
                    const char* cells = more ? "More cells than columns: one with a comma needs quotes"
                                             : "Fewer cells than columns: one that is empty needs its comma";
                    import.mistakes.push_back(row.MakeError(cells).what());
                }
                if (!row.IsEmpty()) {
                    rows.push_back(row);
                }
            }
        });
        return rows;
    }

    template<class T>
    std::vector<T> Rows(const std::string& file) {
        std::vector<T> objects;
        for (const RawTableRow& row : KnownRows<T>(file)) {
            Try([&] { objects.push_back(Load<T>(row)); });
        }
        return objects;
    }

    template<class T>
    T Load(const RawTableRow& row) {
        T object = LoadObject<T>(row, DataTypes());
        FillChests(object, row.Location());
        return object;
    }

    template<class T>
    void FillChests(T& object, const std::string& place) {
        ChestFiller filler(_chests);
        filler.Visit(object);
        for (const std::string& id : filler.unknown) {
            import.mistakes.push_back(place + ": there is no chest '" + id + "'");
        }
    }

    template<class T>
    void Write(const std::string& address, const T& object) {
        import.documents[address + ".json"] = WriteJson(DataTypes(), object, JsonForm::Data) + "\n";
    }

    static std::string Numbered(const std::string& name, int id) {  // Level_0007
        const std::string digits = std::to_string(id);
        return name + std::string(4 - std::min<std::size_t>(digits.size(), 4), '0') + digits;
    }

    template<class T>
    void Copy(const std::string& address, const std::string& file) {
        T object = Read<T>(file);
        FillChests(object, file);
        Write(address, object);
    }

    // Rows that other sheets refer to by a common name, such as the levels of all managers of one kind.
    template<class T>
    std::map<std::string, std::vector<T>, std::less<>> Tables(const std::string& file, const Names& others) {
        std::map<std::string, std::vector<T>, std::less<>> tables;
        for (const RawTableRow& row : KnownRows<T>(file, others)) {
            Try([&] { tables[GetValue<std::string>(row, others.front())].push_back(Load<T>(row)); });
        }
        return tables;
    }

    template<class Tables>
    static const auto& Named(const Tables& tables, const RawTableRow& row, std::string_view column) {
        const auto table = tables.find(row.RawValue(column));
        if (table == tables.end()) {
            throw row.MakeError(fmt::format("There is no table '{}'", row.RawValue(column)));
        }
        return table->second;
    }

    std::vector<ManagerModel> Managers() {
        const auto levels = Tables<ManagerLevelModel>("managers/levels.csv", {"table", "level"});
        std::vector<ManagerModel> managers;
        for (const RawTableRow& row : KnownRows<ManagerModel>("managers/managers.csv")) {
            Try([&] {
                managers.push_back(Load<ManagerModel>(row.With("_levels", "")));
                managers.back().levels = Named(levels, row, "_levels");
            });
        }
        return managers;
    }

    std::vector<CollectionModel> Collections() {
        std::vector<CollectionModel> collections;
        for (const RawTableRow& row :
             KnownRows<CollectionModel, CollectionEffectModel>("collections/collections.csv")) {
            Try([&] {
                collections.push_back(Load<CollectionModel>(row));
                collections.back().effect = Load<CollectionEffectModel>(row);
            });
        }
        return collections;
    }

    std::vector<ThematicEventsRanksSetModel> Ranks() {
        std::vector<ThematicEventsRanksSetModel> sets;
        for (auto& [event, ranks] :
             Tables<ThematicEventsRankModel>("thematic_events/ranks.csv", {"EventId"})) {
            sets.push_back({event, std::move(ranks)});
        }
        return sets;
    }

    std::vector<ThematicEventsLeaderboardModel> Leaderboard() {
        std::vector<ThematicEventsLeaderboardModel> boards;
        for (auto& [event, tiers] :
             Tables<ThematicEventsLeaderboardTierModel>("thematic_events/leaderboard.csv", {"_id"})) {
            boards.push_back({event, std::move(tiers)});
        }
        return boards;
    }

    // An object of the class that a column names.
    template<class I>
    std::shared_ptr<const I> OfNamedClass(const RawTableRow& row, std::string_view column) {
        const std::string name(row.RawValue(column));
        const Type* type = DataTypes().Find(name, IdOf<I>());
        if (!type) {
            throw row.MakeError("unknown class '" + name + "'");
        }
        return LoadObject<I>(row, DataTypes(), *type);
    }

    std::map<int, std::vector<Building>> Buildings() {
        const auto steps = Tables<BuildingStepSpec>("buildings/steps.csv", {"table"});
        std::map<int, std::vector<Building>> buildings;
        for (const RawTableRow& row : KnownRows<BusinessBuildingModel, TrainBuildingModel, BarnBuildingModel>(
                 "buildings/buildings.csv", {"LevelId", "number", "class"})) {
            Try([&] {
                const auto building = std::const_pointer_cast<BaseBuildingModel>(
                    OfNamedClass<BaseBuildingModel>(row.With("_stepSpecs", ""), "class"));
                building->stepSpecs = Named(steps, row, "_stepSpecs");
                buildings[GetValue<int>(row, "LevelId")].push_back(building);
            });
        }
        return buildings;
    }

    std::map<int, std::vector<Quest>> Quests() {
        std::map<int, std::vector<Quest>> quests;
        for (const RawTableRow& row :
             KnownRows<Quest, TargetBuildingTrigger>("quests/quests.csv", {"LevelId"})) {
            Try([&] {
                auto quest = Load<Quest>(row.With("_questTrigger", ""));
                quest.questTrigger = OfNamedClass<IQuestTrigger>(row, "_questTrigger");
                quests[GetValue<int>(row, "LevelId")].push_back(std::move(quest));
            });
        }
        return quests;
    }

    // The managers of the level's buildings, in the order of the buildings, for each type of card.
    static std::vector<std::vector<std::string>> ManagersOf(const LevelModel& level,
                                                            const std::vector<ManagerModel>& all) {
        const ContentFilterType place = level.levelType == LevelType::ThematicEvent
                                            ? ContentFilterType::ThematicEvent
                                            : ContentFilterType::Default;
        std::vector<std::vector<std::string>> found(NamesOf(ManagerCardType()).size());
        for (const Building& building : level.buildings) {
            for (const ManagerModel& one : all) {
                if (one.resourceType == building->resourceType &&
                    std::ranges::count(one.contentFilterTypes, place) > 0) {
                    found[static_cast<std::size_t>(one.cardType)].push_back(one.id);
                }
            }
        }
        return found;
    }

    void Levels(const std::vector<ManagerModel>& managers) {
        auto buildings = Buildings();
        auto quests = Quests();
        for (LevelModel& level : Read<std::vector<LevelModel>>("levels/levels.json")) {
            FillChests(level, "levels/levels.json");
            level.buildings = buildings[level.id];
            level.globalQuests = quests[level.id];
            level.managersPerResource = ManagersOf(level, managers);
            Write(Numbered("Level_", level.id), level);
        }
        Write("BuildingModelList", FirstOfEachGoods(buildings));
    }

    static BuildingModelList FirstOfEachGoods(const std::map<int, std::vector<Building>>& buildings) {
        BuildingModelList list;
        std::set<BuildingResourceType> known;
        for (const auto& [level, all] : buildings) {
            std::ranges::copy_if(all, std::back_inserter(list.buildings), [&known](const Building& building) {
                return known.insert(building->resourceType).second;
            });
        }
        return list;
    }

    const Folder& _data;
    std::vector<ChestModel> _chests;
};

}  // namespace

Import ImportData(const Folder& data) {
    Importer importer(data);
    importer.Run();
    return std::move(importer.import);
}

bool WriteDocuments(const Import& import, const Folder& documents) {
    for (const std::string& old : documents.List()) {
        const bool isOfATown = old.starts_with("Level_") || old.starts_with("Valley_");
        if (isOfATown && !import.documents.contains(old)) {
            documents.Remove(old);
        }
    }
    return std::ranges::all_of(import.documents, [&documents](const auto& document) {
        return documents.Write(document.first, document.second);
    });
}
