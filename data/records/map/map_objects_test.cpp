/*
 * Checks map object configurations and their features: at which places an object appears, how
 * features are found, and which problems the validation reports. The fixture loads records from
 * JSON text into a store in memory and collects errors from the log. The tests about places build
 * a configuration directly. The others first add the linked records under the guids that the text
 * names, then query the loaded record or compare the logged messages.
 */
#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/map/map_object_config.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Members are destroyed in reverse order of declaration, so the world outlives the data, and
// _errors outlives the listeners whose callback writes into it.
class MapObjectsTest : public testing::Test {
 protected:
  MapObjectsTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& message) { _errors.push_back(message); });
  }

  // What the check of a record with this text says.
  template <class T>
  std::vector<std::string> ProblemsOf(const std::string& json) {
    const Ptr<T> record = _data.AddText<T>("checked" + std::to_string(_checked++), json).Get();
    // Errors logged while the record was loaded are dropped, so what remains afterwards comes from
    // IsValid alone.
    _errors.clear();
    const bool isValid = record->IsValid("x");
    // The result and the log must agree: true without a message, false with at least one.
    EXPECT_EQ(isValid, _errors.empty()) << json;
    return _errors;
  }

  Engine::World _world;
  MemoryData _data{RegisterBattleRecords, RegisterMapRecords, RegisterResourceRecords};
  std::vector<std::string> _errors;
  Engine::Listeners _listeners;
  int _checked = 0;
};

// The first entry that names one of the place's types, or takes all types, settles the matter. As
// the place draws 82, a weight of 82 is enough and 81 is not.
TEST_F(MapObjectsTest, TheFirstEntryForAPlacesTypesDecidesByItsWeight) {
  const auto types = [](std::initializer_list<std::pair<const char*, int32_t>> weights) {
    MapObjectConfig config;
    for (const auto& [placeTypes, weight] : weights) {
      const auto type = config.Types.emplace_back(New<TypeConfig>());
      type->IsAllTypeSupported = std::string_view(placeTypes) == "*";
      type->PlaceTypes = placeTypes;
      type->Weight = weight;
    }
    return config;
  };
  const MapPlace zoo{4, {"museum", "zoo"}};  // it draws 82 of 100
  EXPECT_TRUE(types({{"park,zoo", 100}}).IsConfigValidForLocation(zoo));
  EXPECT_TRUE(types({{"park,zoo", 82}}).IsConfigValidForLocation(zoo));
  EXPECT_FALSE(types({{"park,zoo", 81}}).IsConfigValidForLocation(zoo));
  // Types are compared as whole names, so "zoological" does not match "zoo".
  EXPECT_FALSE(types({{"park", 100}, {"zoological", 100}}).IsConfigValidForLocation(zoo));
  EXPECT_TRUE(types({{"park", 0}, {"*", 100}}).IsConfigValidForLocation(zoo));
  // The zoo entry matches first and its weight of 0 refuses the place, though the next entry would
  // accept it. Above, "park" does not match, so the next entry gets its turn.
  EXPECT_FALSE(types({{"zoo", 0}, {"*", 100}}).IsConfigValidForLocation(zoo));
  EXPECT_FALSE(types({}).IsConfigValidForLocation(zoo));
}

// The ids are pinned, so a change to how the draw is calculated fails here. At weight 50 each
// event gets five of the ten places, and the two share none.
TEST_F(MapObjectsTest, AllPlayersSeeTheSameObjectsAndEachEventHasItsOwnPlaces) {
  MapObjectConfig config;
  config.Types = {New<TypeConfig>()};
  config.Types[0]->Weight = 50;
  const auto places = [&config](const char* eventId) {
    std::vector<uint64_t> valid;
    for (uint64_t id = 0; id < 10; id++) {
      // For id 3 the place gets 3 * 2^40 + 3, whose lower 32 bits are still 3, so the expected ids
      // hold only while the upper half is ignored.
      const uint64_t farAway = id << 40;  // only the lower half of an id counts
      if (config.IsConfigValidForLocation({farAway + id, {"park"}}, eventId)) valid.push_back(id);
    }
    return valid;
  };
  EXPECT_THAT(places(""), ElementsAre(1, 3, 5, 7, 9));
  EXPECT_THAT(places("e1"), ElementsAre(0, 2, 4, 6, 8));
}

TEST_F(MapObjectsTest, FeaturesAreFoundByWhatTheyDoAndKnowTheirGuid) {
  _data.AddText<MapObjectFeatureBase>("cap", R"({"$type": "MoFIC", "c": 5})");
  _data.AddAsset("tower", "Tower.prefab");
  // Nothing was added under "gone", so the first link leads nowhere. It must stay in the list as a
  // null entry and not move the cap to index 0.
  const auto config = _data
                          .AddText<MapObjectConfig>("config", R"({"$type": "MoCfg", "op": {"guid": "tower"},
      "p": 7, "fl": [{"guid": "gone"}, {"guid": "cap"}], "tc": [{"t": "park,zoo"}, {"t": "school"}]})")
                          .Get();
  EXPECT_TRUE(config->HasFeature<IInteractionCapFeature>());
  EXPECT_FALSE(config->HasFeature<VipUpsellFeature>());
  const auto features = config->GetFeatureList();
  ASSERT_EQ(features.size(), 2u) << "the places of features count";
  EXPECT_FALSE(features[0]);
  EXPECT_EQ(features[1].As<IInteractionCapFeature>()->GetCap(), 5);
  _data.Add("cap", features[1].As<MapObjectFeatureBase>());
  EXPECT_EQ(features[1]->GetTemporaryGuid(), "cap");
  // The types of all entries are joined with commas, and the guid is that of the prefab link, not
  // the record's own "config".
  EXPECT_EQ(config->GetStringRepresentation(), "Guid: tower Priority: 7 Types: park,zoo,school");
}

TEST_F(MapObjectsTest, ConfigurationsTellAllTheirProblems) {
  _data.AddText<MapObjectFeatureBase>("cap", R"({"$type": "MoFIC", "c": 1})");
  _data.AddText<MapObjectFeatureBase>("other_cap", R"({"$type": "MoFIC"})");
  EXPECT_THAT(ProblemsOf<MapObjectConfig>(R"({"fl": [{"guid": "cap"}], "tc": [{}]})"), IsEmpty());
  EXPECT_THAT(ProblemsOf<MapObjectConfig>("{}"), ElementsAre("x MapObjectConfig: Feature list is empty",
                                                             "x MapObjectConfig: Types list is empty"));
  // Neither the order nor further messages are pinned here. The text combines an empty link, two
  // features of the same type, a cap without its "c", a negative weight and a null type.
  EXPECT_THAT(ProblemsOf<MapObjectConfig>(
                  R"({"fl": [{}, {"guid": "cap"}, {"guid": "other_cap"}], "tc": [{"tw": -1}, null]})"),
              testing::IsSupersetOf(
                  {"x MapObjectConfig: One of the features is undefined.",
                   "x MapObjectConfig: The same feature type exists more than once inside the same event",
                   "x InteractionCapFeature: Cap is less than 1.", "x TypeConfig: Type weight is invalid.",
                   "x MapObjectConfig: One of the types is undefined."}));
}

// ElementsAre fixes the order of the messages too, so moving a check within a feature fails here.
// A linked record's problems are told along with the feature's own.
TEST_F(MapObjectsTest, FeaturesTellAllTheirProblems) {
  _data.AddText<ResourceLimitPerLevel>("limits", R"({"$type": "ReLpL", "lst": [{"lvl": 1}]})");
  EXPECT_THAT(ProblemsOf<DefaultSupplyDropFeature>("{}"), IsEmpty());
  EXPECT_THAT(ProblemsOf<DefaultSupplyDropFeature>(R"({"ccd": -1, "srr": -1010000000, "lrr": 1010000000,
                             "rlpl": {"guid": "limits"}})"),
              ElementsAre("x DefaultSupplyDropFeature: Collection Cooldown is less than 0.",
                          "x DefaultSupplyDropFeature: ShortRangeModificationPercentage is invalid.",
                          "x DefaultSupplyDropFeature: LongRangeModificationPercentage is invalid.",
                          "x PerLevelList: ResourceList is empty."));
  EXPECT_THAT(ProblemsOf<PvEChallengeFeature>(R"({"ccd": -1})"),
              ElementsAre("x PvEChallengeFeature: assetLink is invalid.",
                          "x PvEChallengeFeature: floatingObjectAssetLink is invalid.",
                          "x PvEChallengeFeature: floatingFocusObjectAssetLink is invalid.",
                          "x PvEChallengeFeature: ChallengeCooldown is less than 0.",
                          "x PvEChallengeFeature: challengeData is null."));
  EXPECT_THAT(
      ProblemsOf<DinoSpawnerFeature>(R"({"hlc": -1})"),
      ElementsAre("x DinoSpawnerFeature: Spawn is null.", "x DinoSpawnerFeature: placeTypes are not defined.",
                  "x DinoSpawnerFeature: HuntLimitCap is less than 0."));
  EXPECT_THAT(ProblemsOf<LocalizedNameFeature>("{}"),
              ElementsAre("x LocalizedNameFeature: NameLocalizationId is invalid."));
  EXPECT_THAT(ProblemsOf<MapObjectSpawnerFeature>("{}"),
              ElementsAre("x MapObjectSpawnerFeature: DefaultConfigs is null.",
                          "x MapObjectSpawnerFeature: VIPConfigs is null."));
}

// The checked record links to the spawner, which leads to a and b, and b links to the spawner
// again. The check must notice the return, stop, and report it just once.
TEST_F(MapObjectsTest, ConfigurationsThatSpawnEachOtherAreAProblem) {
  _data.AddText<MapObjectFeatureBase>("spawner",
                                      R"({"$type": "MoFMsf", "mdsc": {"guid": "a"}, "mvsc": {"guid": "b"}})");
  _data.AddText<MapObjectFeatureBase>("cap", R"({"$type": "MoFIC", "c": 1})");
  _data.AddText<MapObjectConfig>("a", R"({"$type": "MoCfg", "fl": [{"guid": "cap"}], "tc": [{}]})");
  _data.AddText<MapObjectConfig>("b", R"({"$type": "MoCfg", "fl": [{"guid": "spawner"}], "tc": [{}]})");
  const char* const outer = R"({"fl": [{"guid": "spawner"}], "tc": [{}]})";
  const auto circle =
      ElementsAre("x MapObjectSpawnerFeature: The configurations spawn each other without end.");
  EXPECT_THAT(ProblemsOf<MapObjectConfig>(outer), circle);
  // This is a new record, but it reaches the same spawner, so nothing remembered from the first
  // check may change the result.
  EXPECT_THAT(ProblemsOf<MapObjectConfig>(outer), circle) << "the check begins anew each time";
}

}  // namespace
}  // namespace Zal
