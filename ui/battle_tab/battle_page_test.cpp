#include "commands/tournaments/tournament_events.h"
#include "commands/tournaments/tournament_save.h"
#include "core/util/localize.h"
#include "data/records/events/brawl_event.h"
#include "engine/interface/canvas.h"
#include "events/battle_tab_events.h"
#include "features/live_events/fake_live_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "ui/battle_tab/seasonal_tournament_controller.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {

class BattlePageTest : public GamePopupFixture {
 protected:
  template <class Part>
  Part& Show(Engine::Vector2 size) {
    Part& part = Engine::Instantiate(Engine::Template<Part>(), &_canvas);
    Engine::RectOf(part).SetSize(size);
    return part;
  }
  static std::string TextOf(const Engine::Component& part, std::string_view name) {
    return Orvex::FindObject(part.Owner(), name)->Get<Engine::Text>()->GetText();
  }

  Engine::SceneObject& _canvas = _world.AddObject("Canvas").Add<Engine::Canvas>().Owner();
  FakeLiveEvents _events{_world};
};

TEST_F(BattlePageTest, TheSeasonShowsTheScoreByWhichItRanks) {
  const auto season = _events.Add<TournamentEvent>("season", {-1, 100});
  season->Settings.Type = TournamentType::Seasonal;
  season->EndDeltaTime = 72;
  _world.AddObject("Tournaments").Add<TournamentEventManager>();
  _events.Fetch();
  _world.Step();
  TournamentProgression& own = PlayerSave::Instance().Get<TournamentSave>().Progressions["season"];
  own.Score = 20;
  own.HighScore = 35;
  own.BattleCount = 1;
  auto& shown = Show<SeasonalTournamentController>(
      {SeasonalTournamentController::WIDTH, SeasonalTournamentController::HEIGHT});
  for (const bool isByBest : {true, false}) {
    season->Settings.UseHighScoreForRank = isByBest;
    EventDelegate::FireTournamentLoaded();
    _world.Step();
    EXPECT_THAT(TextOf(shown, "_standing"),
                testing::StartsWith(isByBest ? "High score: 35" : "Trophies: 20"));
  }
  EnglishPictures::Save(_world, "Season");
}

TEST_F(BattlePageTest, TheButtonOfABrawlCountsDownToItsEnd) {
  const auto brawl = _events.Add<BrawlEvent>("brawl", {-1, 5});
  auto& button = Show<StartBattleButtonController>({540, 184});
  button.SetText("IDS_4V4");
  button.ShowEnd(brawl);
  _world.Step();
  EXPECT_THAT(TextOf(button, "_timer"), testing::StartsWith("Ends in "));
  EnglishPictures::Save(_world, "BrawlButton");
  button.ShowEnd(nullptr);
  EXPECT_FALSE(Orvex::FindObject(button.Owner(), "_timer")->IsActive()) << "the arena has no end";
}

}  // namespace Zal
