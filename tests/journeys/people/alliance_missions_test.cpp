// Members of an alliance finish its missions together, and each collects what they bring.
#include "commands/framework/ask.h"
#include "commands/map/supply_drop_messages.h"
#include "core/developers/debug_options.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "social/alliance_missions/popup_guild_mission.h"
#include "social/alliance_missions/popup_guild_missions.h"
#include "social/alliance_missions/popup_tier_infos.h"
#include "tests/journeys/people/alliance_fixture.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {
namespace {

using Backend::SecondProcess;
using State = GuildMission::GuildMissionState;

class AllianceMissionsJourney : public AllianceFixture {
 protected:
  static constexpr const char *MAP = "CurGeo", *FIRST_TIER = "alliance_map_tier_1";

  static const GuildMission* Drops() {
    const auto track = GuildMissionManager::IsValid() ? GuildMissionManager::Instance().Find(MAP) : nullptr;
    return track ? &track->Tiers[0]->Missions[0] : nullptr;
  }
  bool JoinFernKeepers() {
    if (!OpenTab() || !See<GuildRow>("Fern Keepers")) return false;
    const auto found = GuildProvider::GetProfile("Fern Keepers");
    if (!RunUntil([&found] { return found.IsDone(); })) return false;
    GuildActions::Join(found.Result()->GuildId.value_or(0)).Forget();
    return RunUntil([] { return Guild().HasGuild() && Drops(); });
  }
  bool OpenMissions() {
    const auto isThere = [this] { return Orvex::FindObject(Page(), "_missionsButton")->IsActive(); };
    if (!OpenTab() || !RunUntil(isThere)) return false;
    TapPart(Page(), "_missionsButton");
    return SeesPopup(PopupGuildMissions::POPUP_ID);
  }
  static bool AreNew() {
    return CallToActionHelper::HasUnreadOfLevel(CallToActionId::GuildMissions,
                                                CallToAction::LevelType::CallToAction);
  }
  // The card of a track, by what players call it.
  Engine::SceneObject& Card(const std::string& name) {
    for (const auto& card : _world->FindAll<TierTrackCard>())
      if (Orvex::FindObject(card->Owner(), "_name")->Get<Engine::Text>()->GetText() == name)
        return card->Owner();
    throw std::runtime_error("There is no track " + name);
  }
  bool SeesRewards() {
    return RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }) && TapThroughRewards();
  }
  void ClaimDrops() {
    ASSERT_TRUE(RunUntil([] { return Drops()->State() == State::ReadyToCollect; }));
    TapPart(Card("Finds of the Week"), "_claimButton");
    ASSERT_TRUE(RunUntil([] { return Drops()->State() == State::Collected; }));
  }

  const DeveloperMode _developer;  // who finishes missions
};

TEST_F(AllianceMissionsJourney, TwoMembersFinishAMissionAndEachCollectsForIt) {
  if (const auto told = SecondProcess::Told()) {
    StartGameAs(*told);
    ASSERT_TRUE(JoinFernKeepers());
    ASSERT_GE(Drops()->Progress.TotalProgress, 99) << "the other one has left the last of them to him";
    CollectSupplyDrop_Request drop;
    drop.TimerId = 1;
    drop.ConfigurationId = "map_supply_drop_supplies";
    drop.DistanceState = "s";
    Ask(drop).Forget();
    ASSERT_TRUE(OpenMissions());
    ClaimDrops();
    return;
  }
  StartBackend({.Level = 5, .Fortune = Backend::Fortune::Rich});
  StartGameAs(Words("own"));
  ASSERT_TRUE(JoinFernKeepers());
  EXPECT_TRUE(AreNew());
  ASSERT_TRUE(OpenMissions());
  LeavePicture("AllianceMissions");
  StartGameAs(Words("own"));
  ASSERT_TRUE(RunUntil([] { return Drops() != nullptr; }));
  EXPECT_FALSE(AreNew()) << "he has seen them before the restart";
  ASSERT_TRUE(OpenMissions());
  SetGuildMission_Request most;
  most.GuildMissionTierGuid = FIRST_TIER;
  most.Amount = 99;
  Ask(most).Forget();
  ASSERT_TRUE(RunUntil([] { return Drops()->Progress.TotalProgress >= 99; }));
  SecondProcess other(Words("other"));
  ClaimDrops();
  ASSERT_TRUE(SeesRewards());
  EXPECT_TRUE(other.Succeeds());
  LeavePicture("AllianceMissionCollected");
  TapPart(Card("Finds of the Week"), "_tiersButton");
  ASSERT_TRUE(SeesPopup(PopupTierInfos::POPUP_ID));
  const auto highest = Orvex::FindObject(Popup(PopupTierInfos::POPUP_ID), "_incubator")->Get<Engine::Image>();
  EXPECT_TRUE(RunUntil([&] { return highest->Sprite && highest->Sprite->Name == "incubator_hollow"; }))
      << "what comes this week, in place of the tier's own";
  LeavePicture("AllianceTiers");
  TapPart(Popup(PopupTierInfos::POPUP_ID), "_closeButton");
  Engine::Tap(*Card("Finds of the Week").GetBelow<GuildMissionRow>());
  ASSERT_TRUE(SeesPopup(PopupGuildMission::POPUP_ID));
  LeavePicture("AllianceMission");
  TapPart(Popup(PopupGuildMission::POPUP_ID), "_closeButton");

  // The tier is done: he goes on to the next one, and has its incubator after the week.
  SetGuildMissionTier_Request rest;
  rest.GuildMissionTierGuid = FIRST_TIER;
  rest.IsMissionTierCompleted = true;
  Ask(rest).Forget();
  const auto track = [](const char* key) { return GuildMissionManager::Instance().Find(key); };
  ASSERT_TRUE(RunUntil([&] { return track(MAP)->Tiers[0]->Progress.IsCompletedTier; }));
  _world->Step(10, 0.05f);
  LeavePicture("AllianceTierDone");
  TapPart(Card("Finds of the Week"), "_stepButton");
  ASSERT_TRUE(RunUntil([&] { return track(MAP)->Reached() == 1; }));
  ASSERT_TRUE(SeesRewards());
  // Until the server has heard that he has seen them.
  ASSERT_TRUE(RunUntil([frames = 0]() mutable { return ++frames > 200; }));

  _backend->Advance(Orvex::TimeSpan::FromDays(7));
  StartGameAs(Words("own"));
  ASSERT_TRUE(OpenTab());
  ASSERT_TRUE(RunUntil([] { return GuildMissionManager::Instance().IsOldWeek(); }));
  // A week away may have brought him something.
  _world->Step(60, 0.05f);
  if (PopupManager::Instance().GetLastPopupOpened()) TapPopup();
  ASSERT_TRUE(OpenMissions());
  LeavePicture("AllianceWeekIsOver");
  TapPart(Card("Finds of the Week"), "_stepButton");
  ASSERT_TRUE(RunUntil([] { return !GuildMissionManager::Instance().IsOldWeek(); }));
  ASSERT_TRUE(SeesRewards());
  _world->Step(20, 0.05f);
  LeavePicture("AllianceNextWeek");
}

}  // namespace
}  // namespace Zal
