// A reward of each kind is shown, collected with a tap, and added once, whatever else happens.
#include <cstdlib>
#include <gmock/gmock.h>

#include "base/toolbox/scene_extensions.h"
#include "commands/creatures/creature.h"
#include "commands/framework/fake_session.h"
#include "commands/rewards/missed_rewards.h"
#include "commands/rewards/reward_factory.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/made/made_content.h"
#include "core/setup/setup.h"
#include "core/util/localize.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/painter/painter.h"
#include "events/collection_events.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "features/rewards/reward_flow.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

using Engine::New;
using OrvexNet::SessionList;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int32_t COINS = static_cast<int32_t>(SorvelResourceType::Softcash);

class RewardSceneTest : public WidgetFixture {
 protected:
  RewardSceneTest() {
    AddMadeContent(_world);
    _world.Scenes.Define("MainMenu", [](Engine::Scene&) {});
    _world.Scenes.Define(RewardCollectController::SCENE_NAME, &RewardFlow::BuildScene);
    for (Engine::SceneObject* manager : {&_rewards.Owner(), &_canvas, &_texts.Owner()}) {
      _world.Scenes.KeepAcrossScenes(*manager);
    }
    _world.AddObject("Content").Add<AssetBundleManager>();
    _world.AddObject("States").Add<GameStateController>();
    _listeners.Add(EventDelegate::RewardProcessed, [this] { _shown++; });
  }
  void EnterMainMenu() {
    GameStateController::Instance().SceneController().LoadSceneAsync("MainMenu", Engine::LoadMode::Additive);
    _world.Step(3, 0.1f);
  }

  static Ptr<GameServerMap> Coins(int64_t amount) { return Resource("cu", COINS, amount); }
  static Ptr<GameServerMap> Resource(const char* type, int32_t resource, int64_t amount) {
    return Map({{"rwt", type}, {"t", resource}, {"ra", amount}});
  }
  static Ptr<GameServerMap> Map(
      std::initializer_list<std::pair<std::string_view, OrvexNet::SessionValue>> entries) {
    return New<GameServerMap>(entries);
  }
  static Reward::Rewards Make(const std::vector<Ptr<GameServerMap>>& maps) {
    return RewardFactory::CreateRewardsFrom(maps);
  }
  static int64_t Held(int32_t resource) { return ResourceManager::Instance().GetCurrencyAmount(resource); }

  // Until the reward stands still.
  void Watch() { _world.Step(40, 0.1f); }
  void Tap() {
    Engine::Tap(Engine::Vector2{540, 1000});
    _world.Step(20, 0.1f);
  }
  void LeavePicture(const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    if (folder) SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/Reward " + name + ".png");
  }

  RewardCollectController& _rewards = _world.AddObject("Rewards").Add<RewardCollectController>();
  Engine::Listeners _listeners;
  int _shown = 0;
};

TEST_F(RewardSceneTest, EachRewardIsAddedOnceWithATap) {
  EnterMainMenu();
  int ended = 0;
  _rewards.CollectRewards({.Rewards = Make({Coins(100), Coins(5)}), .WhenDone = [&ended] { ended++; }});
  Watch();
  EXPECT_EQ(Held(COINS), 0);
  LeavePicture("coins");
  Tap();
  Tap();
  EXPECT_EQ(Held(COINS), 105);
  EXPECT_EQ(_shown, 2);
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(_rewards.IsCollecting());
}

TEST_F(RewardSceneTest, WhatComesTogetherIsShownAtOnceButForWhatIsSpecial) {
  EnterMainMenu();
  const auto owned = New<Creature>();
  owned->CreatureDataId = "duskanvil";
  PlayerSave::Instance().AddCreature(owned);
  const auto dnaOf = [](const char* resource) {
    return DataManager::Instance().GetData<CreatureDNAResource>(resource)->TypeId;
  };
  const Reward::Rewards rewards =
      Make({Coins(100), Resource("dna", dnaOf("duskanvil_dna"), 40), Coins(20),
            Resource("dna", dnaOf("mossback_dna"), 15), Resource("cr", 191, 3),
            Map({{"rwt", "cltb"}, {"clbt", "bdg"}, {"clid", "badge_explorer"}}),
            Map({{"rwt", "inc"}, {"rid", "incubator_nest"}, {"rew", SessionList{Coins(5), Coins(6)}}})});
  std::string inside;
  _listeners.Add(EventDelegate::UpdateContainer,
                 [&inside](int32_t count) { inside += std::to_string(count) + " "; });
  _listeners.Add(EventDelegate::CloseContainer, [&inside] { inside += "closed"; });
  _rewards.CollectRewards({.Rewards = rewards});
  std::vector<std::string> screens;
  for (int taps = 0; taps < 20 && _rewards.IsCollecting(); taps++) {
    Watch();
    const auto board = _world.Find<RewardBoard>();
    screens.push_back(board ? std::to_string(board->Owner().GetAllBelow<RewardCell>().size()) + " cards"
                            : "one");
    LeavePicture("together " + std::to_string(taps));
    Tap();
  }
  EXPECT_THAT(screens, ElementsAre("one", "one", "1 cards", "4 cards"))
      << "a creature that is new, a clutch, what is in it, and all else";
  EXPECT_EQ(Held(COINS), 131);
  EXPECT_EQ(inside, "2 1 closed") << "what others hear of the clutch";

  // What he has just read in a list is his without another word.
  const int before = _shown;
  int ended = 0;
  _rewards.QueueRewards(Make({Coins(9)}), {}, {.WasListed = true});
  _rewards.CollectAllRewards([&ended] { ended++; });
  _world.Step(2);
  EXPECT_EQ(ended, 1);
  EXPECT_EQ(Held(COINS), 140);
  EXPECT_EQ(_shown, before);
}

TEST_F(RewardSceneTest, ACreatureIsNewOnceItCanBeCreated) {
  EnterMainMenu();
  const auto greeted = [this](const char* species, int64_t amount, bool isHunted = false) {
    const int32_t dna = DataManager::Instance().GetData<CreatureDNAResource>(species)->TypeId;
    if (isHunted) {
      _rewards.QueueRewards(Make({Resource("dna", dna, amount)}));
      _rewards.CollectAllRewards();
    } else {
      _rewards.CollectRewards({.Rewards = Make({Resource("dna", dna, amount), Resource("dna", dna, 1)})});
    }
    Watch();
    Engine::SceneObject& view = _world.Find<RewardCollectView>()->Owner();
    const auto text = [&view](const char* name) {
      return Orvex::FindObject(view, name)->Get<Engine::Text>()->GetText();
    };
    std::string said = text("_remainingCount") + " " + text("_newCreatureTitle") + " " + text("_className");
    LeavePicture(species);
    Tap();
    Watch();
    Tap();
    return said;
  };
  EXPECT_EQ(greeted("mossback_dna", 1),
            "2 " + Localize("IDS_REWARD_NEW_DNA") + " " + Localize("IDS_CLASS_WARDEN"));
  EXPECT_THAT(greeted("duskanvil_dna", 2000), testing::HasSubstr(Localize("IDS_REWARD_NEW_CREATURE")));

  const auto met = New<Creature>();
  met->CreatureDataId = "siltskim";
  PlayerSave::Instance().TryToDiscoverCreature(met, false);  // he has seen it on the map
  EXPECT_THAT(greeted("siltskim_dna", 2000, true), testing::HasSubstr(Localize("IDS_REWARD_NEW_CREATURE")));
}

TEST_F(RewardSceneTest, ASpeciesIsKnownWithItsFirstDnaAlsoWithoutAScreen) {
  int reloads = 0;
  _listeners.Add(EventDelegate::ReloadRosterEvent, [&reloads] { reloads++; });
  const int32_t dna = DataManager::Instance().GetData<CreatureDNAResource>("mossback_dna")->TypeId;
  for (const int64_t amount : {15, 20}) {
    RewardLedger ledger;
    ledger.Expect(Make({Resource("dna", dna, amount)}));
    ledger.AddAll();
  }
  const auto met = PlayerSave::Instance().GetDiscoveredCreature("mossback");
  ASSERT_TRUE(met);
  EXPECT_EQ(met->Dna, 35);
  EXPECT_EQ(reloads, 1);
}

TEST_F(RewardSceneTest, WhoCollectsInAPopupGoesOnAboveIt) {
  EnterMainMenu();
  DefinePopup<PopupInfo>(_world);
  PopupManager& popups = _world.AddObject("Popups").Add<PopupManager>();
  popups.Show(PopupInfo::POPUP_ID);
  _rewards.CollectRewards({.Rewards = Make({Coins(100)})});
  Watch();
  LeavePicture("above a popup");
  Tap();
  EXPECT_EQ(Held(COINS), 100);
  EXPECT_TRUE(popups.IsPopupOpen());
}

TEST_F(RewardSceneTest, NothingIsLostOrDoubledWhenTheCollectionIsInterrupted) {
  EnterMainMenu();
  int ended = 0;
  const auto collect = [&](int64_t amount) {
    _rewards.CollectRewards(
        {.Rewards = Make({Coins(amount), Coins(amount)}), .WhenDone = [&ended] { ended++; }});
    Watch();
  };
  collect(100);
  GameStateController::Instance().SceneController().UnloadScene(RewardCollectController::SCENE_NAME);
  Watch();
  EXPECT_EQ(Held(COINS), 200);
  EXPECT_EQ(ended, 1);

  // The connection was lost, and the new session has told all totals.
  collect(30);
  GivePlayer(SorvelResourceType::Softcash, 260);
  EventDelegate::FireResourcesRetrieved();
  Tap();
  Watch();
  Tap();
  EXPECT_EQ(Held(COINS), 260);
  EXPECT_EQ(ended, 2);
}

TEST_F(RewardSceneTest, QueuedRewardsWaitUntilTheyAreAskedFor) {
  int ended = 0;
  _rewards.CollectAllRewards([&ended] { ended++; });
  EXPECT_EQ(ended, 1) << "there is nothing to show";
  _rewards.QueueRewards(Make({Coins(10)}), "missed");
  _rewards.CollectAllRewards([&ended] { ended++; });
  EXPECT_FALSE(_rewards.HasRewardToCollect());
  Watch();
  EXPECT_TRUE(_rewards.IsUnderWay() && !_rewards.IsCollecting()) << "there is no place to show it";

  Setup::RunAll(_world);
  const FakeSession session(_world);
  EnterMainMenu();
  Watch();
  EXPECT_THAT(session.Server->Sent, IsEmpty());
  Tap();
  EXPECT_THAT(session.Server->Latest<CollectMissedReward_Request>().RewardIds, ElementsAre("missed"));
  EXPECT_EQ(Held(COINS), 10);
  EXPECT_EQ(ended, 2);
}

TEST_F(RewardSceneTest, WhatHasNoRoomIsSaid) {
  constexpr int32_t DARTS = int32_t(SorvelResourceType::Dart);
  EnterMainMenu();
  const int64_t most = DataManager::Instance().GetResource<ResourceTypeData>(DARTS)->GetGameplayMax();
  const auto textsAfter = [&](RewardOrigin origin) {
    GivePlayer(SorvelResourceType::Dart, most - 5);
    _rewards.CollectRewards({.Rewards = Make({Resource("cu", DARTS, 21)}), .Origin = origin});
    Watch();
    const RewardView& shown = *_world.Find<RewardView>();
    const auto text = [&](const char* name) {
      return Orvex::FindObject(shown.Owner(), name)->Get<Engine::Text>()->GetText();
    };
    std::pair texts(text("_quantityText"), text("_warningText"));
    Tap();
    EXPECT_EQ(Held(DARTS), most);
    return texts;
  };
  EXPECT_EQ(textsAfter({}), std::pair(std::string("+ 21"), Localize("IDS_REFUNDTOKEN_RS_CLAIM_MAIL")));
  EXPECT_EQ(textsAfter({.IsFound = true}), std::pair(std::string("+ 5"), Localize("IDS_BAG_FULL")));

  const auto title = [&](const std::vector<Ptr<GameServerMap>>& found) {
    _rewards.CollectRewards({.Rewards = Make(found), .Origin = {.IsFound = true}});
    Watch();
    const RewardBoard& board = *_world.Find<RewardBoard>();
    return Orvex::FindObject(board.Owner(), "_title")->Get<Engine::Text>()->GetText();
  };
  EXPECT_EQ(title({Resource("cu", DARTS, 21), Resource("cu", DARTS, 2)}), Localize("IDS_OVERFLOW_TITLE"));
  Tap();
  EXPECT_EQ(title({Resource("cu", DARTS, 21), Coins(7)}), Localize("IDS_PASS_REWARDS_COLLECTED"));
  std::vector<std::string> amounts;
  for (const auto& cell : _world.Find<RewardBoard>()->Owner().GetAllBelow<RewardCell>())
    amounts.push_back(Orvex::FindObject(cell->Owner(), "_amountText")->Get<Engine::Text>()->GetText());
  EXPECT_THAT(amounts, testing::UnorderedElementsAre(testing::HasSubstr("0"), "7"));
}

TEST_F(RewardSceneTest, EveryKindIsShownAndCollected) {
  EnterMainMenu();
  const auto owned = New<Creature>();
  owned->CreatureDataId = "duskanvil";
  PlayerSave::Instance().AddCreature(owned);
  const int32_t dna = DataManager::Instance().GetData<CreatureDNAResource>("duskanvil_dna")->TypeId;
  const std::pair<const char*, Ptr<GameServerMap>> KINDS[] = {
      {"dna", Resource("dna", dna, 40)},
      {"generic dna", Resource("gdna", 682, 40)},
      {"ticket", Resource("iott", 743, 2)},
      {"scent", Resource("pre", 802, 1)},
      {"food", Resource("cr", 191, 3)},
      {"boost", Resource("aep", 176, 10)},
      {"boost reset", Resource("aepreto", 431, 1)},
      {"experience", Map({{"rwt", "bpxp"}, {"a", 50}})},
      {"badge", Map({{"rwt", "cltb"}, {"clbt", "bdg"}, {"clid", "badge_explorer"}})},
      {"skin", Map({{"rwt", "cltb"}, {"clbt", "skn"}, {"clid", "kilnclaw_skin"}})},
      {"incubator", Map({{"rwt", "inc"}, {"rid", "incubator_nest"}, {"rew", SessionList{Coins(5)}}})},
  };
  for (const auto& [name, map] : KINDS) {
    _rewards.CollectRewards({.Rewards = Make({map})});
    Watch();
    LeavePicture(name);
    Tap();
    Tap();
    EXPECT_FALSE(_rewards.IsCollecting()) << name;
  }
  EXPECT_TRUE(CallToActionDispatcher::Instance().HasAction("kilnclaw_skin"))
      << "the collection tells that it is new";
}

}  // namespace
}  // namespace Zal
