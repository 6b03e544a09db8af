#include "events/battle_tab_events.h"
#include "features/live_events/live_events_fixture.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/tournaments/tournament_events.h"
#include "features/tournaments/tournament_save.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/tournaments/popup_edit_team.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/tournaments/popup_tournament_list.h"

namespace Zal {

using Engine::New;

class TournamentScreensTest : public GamePopupFixture {
 protected:
  TournamentScreensTest() {
    _cup->Settings.Type = TournamentType::SpecialEvent;
    _cup->Settings.TournamentTitle = "IDS_TOURNAMENT_COMMON_GROUND";
    _cup->Settings.TournamentDescription = "IDS_TOURNAMENT_COMMON_GROUND_DESC";
    _cup->EndDeltaTime = 72;
    _cup->TournamentData = DataLink<TournamentData>("tournament_common_ground");
    _manager.LoadTournamentFromGlimraEvents(_events.All);
    PlayerSave::Instance().AddUnlockFeature("Tournament", 1);
  }
  static void Own(std::initializer_list<const char*> all) {
    for (const char* species : all) {
      const auto creature = New<Creature>();
      creature->CreatureDataId = species;
      creature->Level = 10;
      creature->Initialize();
      PlayerSave::Instance().AddCreature(creature);
    }
  }
  void Enter(int64_t score, int64_t rank) {
    TournamentProgression& own = PlayerSave::Instance().Get<TournamentSave>().Progressions["cup"];
    own.Score = score, own.FinalRank = rank, own.BattleCount = 1;
  }

  LiveEvents _events{_world};
  const Ptr<TournamentEvent> _cup = _events.Add<TournamentEvent>("cup", {-1, 100});
  TournamentEventManager& _manager = _world.AddObject("Tournaments").Add<TournamentEventManager>();
};

TEST_F(TournamentScreensTest, ThePlayerSeesWhatATournamentAsksAndGives) {
  Own({"mossback", "briarkin", "emberfin", "puddlefang", "siltskim", "noonhorn", "fenhorn", "rootram"});
  PopupTournamentListController::Open();
  SeePopup();
  Tap("_openButton");
  SeePopup();
  EXPECT_FALSE(TextOf("_errorMessage").empty()) << "the team is too small";
  Tap("_rulesDescriptionButton");
  SeePopup();
  Tap("_closeButton");
  Tap("_rewardListButton");
  SeePopup();
  Tap("_closeButton");
  Enter(20, 3);
  EventDelegate::FireTournamentLoaded();
  SeePopup();
  EXPECT_NE(TextOf("_standing").find("20"), std::string::npos);
}

}  // namespace Zal
