// A developer changes the game's data while the server runs: two players find it at their next start, one of them as it is
// for him alone.
#include "backend/administration/administration.h"
#include "commands/account/get_resources.h"
#include "commands/framework/ask.h"
#include "commands/roster/creature_lists.h"
#include "commands/roster/grow_creature.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "devtools/options/options_tool.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/player_events.h"
#include "session/login/login_manager.h"
#include "session/player/resource_manager.h"
#include "tests/journeys/fixtures/shared_backend.h"

namespace Zal {
namespace {

constexpr const char *KEY = "DB_RARITY", *SPECIES = "mossback";

class OptionsJourney : public SharedBackendFixture {
 protected:
  Orvex::SorvelConnectionInfo SignIn() const {
    return Orvex::SorvelConnectionInfo::SignIn(
        _home.PathOf(std::string("server/persistent/backend/") + Backend::Administration::ACCESS));
  }
  OptionsTool Tool(std::optional<int64_t> account = {}) const { return OptionsTool(SignIn(), account); }
  // The rarities, with other prices for raising a creature.
  static std::string RaritiesAt(int64_t coins) {
    const Engine::Folder rarities("assets/data/RarityStaticData");
    Orvex::JsonValue::Object all;
    for (const std::string& file : rarities.List()) {
      Orvex::JsonValue rarity = Orvex::JsonValue::Parse(rarities.Read(file));
      auto& table = *rarity.As<Orvex::JsonValue::Object>()->Find("LabEvolutionTable");
      for (Orvex::JsonValue& row : *table.As<Orvex::JsonValue::Array>())
        (*row.As<Orvex::JsonValue::Object>())["CurrencyAmount"] = coins;
      all[file.substr(0, file.find('.'))] = std::move(rarity);
    }
    return Orvex::JsonValue(all).ToJson();
  }
  template <class Request>
  Ptr<typename Request::ResponseType> AnswerTo(const Request& request) {
    const auto asked = Ask(request);
    return RunUntil([&asked] { return asked.IsDone(); }) ? asked.Result() : nullptr;
  }
  // He starts his game, and raises a creature for what the game says that it costs. Answers the price in its data.
  int64_t Play(const std::string& name) {
    StartGameAs(Words(name));
    EXPECT_TRUE(RunUntilState(GameState::MainMenu));
    EXPECT_TRUE(AnswerTo(GetResources_Request()));
    EXPECT_TRUE(AnswerTo(GetCreatureList_Request()));
    const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(SPECIES);
    const int64_t price = creature->GetPriceOfNextLevel(), before = Coins();
    const int64_t inData = creature->Data->Rarity()->GetEvoTable(creature->Level + 1)->CurrencyAmount;

    EvolveCreature_Request request;
    request.CreatureUID = SPECIES;
    request.NumberOfEvolution = 1;
    EXPECT_TRUE(HasSucceeded(AnswerTo(request)));
    EXPECT_EQ(before - Coins(), price) << "the server goes by the same data";
    return inData;
  }
  static int64_t Coins() {
    return ResourceManager::Instance().GetCurrencyAmount(int32_t(SorvelResourceType::Softcash));
  }
};

TEST_F(OptionsJourney, TwoPlayersFindTheirPricesAtTheirNextStartAndTheOldOnesAfterwards) {
  StartBackend({.Level = 5, .Fortune = Backend::Fortune::Rich});
  EXPECT_LT(Play("bob"), 500);
  const int64_t bob = LoginManager::Instance().AccountId();
  Tool().Set(KEY, RaritiesAt(700));
  Tool(bob).Set(KEY, RaritiesAt(900));
  const Orvex::SorvelOnlineOptionsAccessor options(SignIn());
  const int32_t number = options.FindOverride(KEY, bob).value().CollectionWebResourceId;
  EXPECT_EQ(options.GetOverride(number).Content, RaritiesAt(900));
  EXPECT_EQ(Play("ann"), 700);
  EXPECT_EQ(Play("bob"), 900);
  Tool(bob).Delete(KEY);
  Tool().Delete(KEY);
  EXPECT_LT(Play("ann"), 500);
  EXPECT_LT(Play("bob"), 500);
}

}  // namespace
}  // namespace Zal
