/*
 * Generates the description of each ability, species and reactive passive in the game's own data,
 * and fails where a text is empty or still shows a key, a placeholder or an error mark. The
 * fixture loads the data and then the texts of the language given as the test's parameter, so a
 * gap in one translation shows up under that language. Two of the tests walk the finished
 * description trees with the same recursive check; the third asks the records themselves.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/localisation/authored_texts.h"
#include "base/localisation/localization_manager.h"
#include "core/setup/setup.h"
#include "creatures/abilities/ability_description_utils.h"
#include "creatures/abilities/ability_model_provider.h"
#include "creatures/abilities/title_loc_processors.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

using testing::AnyOf;
using testing::HasSubstr;
using testing::Not;

// What assets/ says, in a language.
class ShippedAbilitiesTest : public testing::TestWithParam<std::string> {
 protected:
  ShippedAbilitiesTest() {
    const Engine::Folder& package = _world.Get<Engine::Directories>().Package;
    // Static, so the authored units are read once for the whole run, although the fixture is
    // constructed for each test. The data manager is filled from it each time.
    static const DataManagerRequiredData DELIVERED(MakeAuthoredUnits(DataFiles(package)));
    DataManager::Instance().InitializeFromServer(DELIVERED, nullptr, DataLoad::Full);
    auto& texts = _world.AddObject("Texts").Add<Orvex::LocalizationManager>();
    texts.Load(Orvex::JsonValue(Orvex::AuthoredTexts(package).Read(GetParam())).ToJson());
  }

  // Looks for what is left when a text isn't found or a value isn't filled in: a raw key, an open
  // "${", or the mark of a failed target.
  static void ExpectGoodText(const DescriptionBlockElement::Line& line) {
    EXPECT_THAT(line.Text, Not(AnyOf("", HasSubstr("IDS_"), HasSubstr("${"), HasSubstr("INVALID"),
                                     HasSubstr(TargetLocProcessor::TARGET_ERROR))));
  }
  // Goes down into nested descriptions, so a half without any elements fails too, not only an
  // empty whole.
  static void ExpectGoodTexts(const AbilityDescriptionModel& description) {
    EXPECT_FALSE(description.DescriptionModels.empty());
    for (const auto& element : description.DescriptionModels) {
      if (const auto half = element.As<AbilityDescriptionModel>()) ExpectGoodTexts(*half);
      const auto block = element.As<DescriptionBlockElement>();
      if (!block) continue;
      if (block->Title) ExpectGoodText(*block->Title);
      for (const auto& line : block->Content) ExpectGoodText(line);
    }
  }
  // For those who write abilities.
  static void Print(const std::string& name, const AbilityDescriptionModel& description) {
    // It is enough that the variable exists; its value isn't looked at.
    if (!std::getenv("DESCRIPTIONS")) return;
    std::cout << "--- " << name << "\n" << description.ToSingleTextBlock() << "\n";
  }

  Engine::World _world;
};

TEST_P(ShippedAbilitiesTest, EachAbilityIsDescribedInFull) {
  for (const auto& [guid, ability] : DataManager::Instance().Data.AbilityStaticData.Dictionary()) {
    // Adds the record's id to each failure inside the loop, which otherwise wouldn't tell which
    // record is meant.
    SCOPED_TRACE(guid);
    const auto item = New<AbilityItem>();
    item->Ability = DataLink<AbilityStaticData>(guid);
    // Both forms are checked, but only the one-versus-one form is printed, so each ability appears
    // once.
    for (const bool isOneVsOne : {false, true}) {
      const auto description =
          AbilityDescriptionUtils::GenerateAbilityDescription(AbilityModel(item), isOneVsOne);
      ExpectGoodTexts(*description);
      if (isOneVsOne) Print(guid, *description);
    }
  }
}

TEST_P(ShippedAbilitiesTest, EachSpeciesHasItsAbilitiesDescribedWithItsNumbers) {
  for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    SCOPED_TRACE(guid);
    const AbilityModelProvider provider(species, {});
    for (const auto& models : {provider.GetActiveAbilities(), provider.GetPassiveAbilities()}) {
      for (const auto& model : models) {
        ExpectGoodTexts(*model->DescriptionModel);
        EXPECT_THAT(model->GetLocalizedAbilityName(), Not(AnyOf("", HasSubstr("IDS_"))));
        Print(guid + ": " + model->GetLocalizedAbilityName(), *model->DescriptionModel);
      }
    }
  }
}

TEST_P(ShippedAbilitiesTest, RecordsAskForDescriptions) {
  Setup::RunAll(_world);
  PlayerSave::Instance();  // answers records from now on
  for (const auto& [guid, reactive] : DataManager::Instance().Data.ReactivePassiveStaticData.Dictionary()) {
    SCOPED_TRACE(guid);
    const std::string condition = reactive->GetReactivePassiveConditionText();
    const std::string description = reactive->GetReactivePassiveDescription(100, 1000);
    // The description has to say more than its condition alone.
    EXPECT_GT(description.size(), condition.size());
    ExpectGoodText({description});
  }
}

// Runs each test above once per language. The value goes straight to the reader of the authored
// texts.
INSTANTIATE_TEST_SUITE_P(Languages, ShippedAbilitiesTest, testing::Values("English", "German"));

}  // namespace
}  // namespace Zal
