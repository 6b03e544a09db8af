// Members of an alliance gather points in a championship, and each collects the reward of the tier that they have reached.
#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "core/developers/debug_options.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "social/alliance/guild_actions.h"
#include "social/championship/popup_alliance_championship.h"
#include "tests/journeys/people/alliance_fixture.h"
#include "ui/tournaments/popup_tournament_list.h"

namespace Zal {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;
using Orvex::MS_PER_WEEK;

namespace {

using Backend::SecondProcess;

class AllianceChampionshipJourney : public AllianceFixture {
 protected:
  static AllianceChampionshipManager& Manager() { return AllianceChampionshipManager::Instance(); }
  static int64_t Total(int64_t scoreId) {
    const auto* const standing = Manager().FindStanding(scoreId);
    return standing ? standing->Points.TotalScore : 0;
  }
  bool JoinFernKeepers() {
    if (!OpenTab() || !See<GuildRow>("Fern Keepers")) return false;
    const auto found = GuildProvider::GetProfile("Fern Keepers");
    if (!RunUntil([&found] { return found.IsDone(); })) return false;
    GuildActions::Join(found.Result()->GuildId.value_or(0)).Forget();
    return RunUntil([] { return Guild().HasGuild(); });
  }
  // So many days after a championship has begun.
  void GoToDay(double day) {
    const int64_t MONDAY = 4 * MS_PER_DAY + 8 * MS_PER_HOUR;
    const int64_t now = Orvex::DateTime::UtcNow().ToUnixMilliseconds();
    const int64_t next = now - (now - MONDAY) % MS_PER_WEEK + MS_PER_WEEK;
    _backend->Advance(Orvex::TimeSpan::FromMilliseconds(next - now) + Orvex::TimeSpan::FromDays(day));
  }
  void Bring(int64_t points) {
    const int64_t id = AllianceChampionshipManager::GetActiveChampionship()->CurrentLeaderboardId;
    AddAlliancePoints_Request request;
    request.ScoreId = id;
    request.Score = points;
    const auto asked = Ask(request);
    ASSERT_TRUE(RunUntil([&asked] { return asked.IsDone(); }));
    Manager().RefreshStanding(id, true);
    ASSERT_TRUE(RunUntil([id, points] { return Total(id) >= points; }));
  }
  void Open() {
    ASSERT_TRUE(RunUntil([this] { return Orvex::FindObject(Page(), "_championshipButton")->IsActive(); }));
    TapPart(Page(), "_championshipButton");
    ASSERT_TRUE(SeesPopup(PopupAllianceChampionship::POPUP_ID));
  }
  void Collect() {
    const auto over = AllianceChampionshipManager::GetChampionshipNotCollected();
    ASSERT_TRUE(over);
    ASSERT_TRUE(RunUntil([&over] { return Total(over->CurrentLeaderboardId) >= 260; }));
    Open();
    TapPart(Popup(PopupAllianceChampionship::POPUP_ID), "_collectButton");
    ASSERT_TRUE(RunUntil([] { return !AllianceChampionshipManager::GetChampionshipNotCollected(); }));
  }

  const DeveloperMode _developer;  // who brings points
};

TEST_F(AllianceChampionshipJourney, TwoMembersGatherPointsAndEachCollectsOnce) {
  if (const auto told = SecondProcess::Told()) {
    StartGameAs(*told);
    if (const auto over = told->back(); over == "collects") {
      ASSERT_TRUE(OpenTab());
      ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); }));
      return Collect();
    }
    ASSERT_TRUE(JoinFernKeepers());
    return Bring(60);
  }
  StartBackend({.Level = 5, .Fortune = Backend::Fortune::Rich});
  GoToDay(1);
  StartGameAs(Words("own"));
  ASSERT_TRUE(JoinFernKeepers());
  Bring(200);
  Told words = Words("other");
  words.push_back("brings");
  EXPECT_TRUE(SecondProcess(words).Succeeds());
  const int64_t id = AllianceChampionshipManager::GetActiveChampionship()->CurrentLeaderboardId;
  Manager().RefreshStanding(id, true);
  ASSERT_TRUE(RunUntil([id] { return Total(id) >= 260; }));
  Open();
  ASSERT_TRUE(RunUntil([] { return Guild().AccountIds().size() == 5; }));
  LeavePicture("Championship");
  const std::string page = Read(Popup(PopupAllianceChampionship::POPUP_ID));
  EXPECT_THAT(page, testing::HasSubstr(Localize("IDS_ALLIANCE_SEASON_ENDS")));
  EXPECT_THAT(page, testing::Not(testing::HasSubstr(Localize("IDS_CHAMPIONSHIP_OVER"))));
  const auto name = Orvex::FindObject(_world->Find<ContributorRow>()->Owner(), "_name");
  Engine::Tap(Engine::RectOf(*name).WorldRectangle().Centre());
  _world->Step(20, 0.05f);
  EXPECT_FALSE(PopupManager::Instance().IsLastPopupOpened(PopupAllianceChampionship::POPUP_ID))
      << "who that is";
  Engine::PressBackButton();
  _world->Step(20, 0.05f);
  TapPart(Popup(PopupAllianceChampionship::POPUP_ID), "_rankingButton");
  _world->Step(60, 0.05f);
  LeavePicture("ChampionshipRanking");

  _backend->Advance(Orvex::TimeSpan::FromDays(5.5));
  StartGameAs(Words("own"));
  ASSERT_TRUE(OpenTab());
  ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); }));
  Collect();
  LeavePicture("ChampionshipCollected");
  words.back() = "collects";
  EXPECT_TRUE(SecondProcess(words).Succeeds());

  StartGameAs(Words("own"));
  ASSERT_TRUE(OpenTab());
  ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); }));
  EXPECT_FALSE(AllianceChampionshipManager::GetChampionshipNotCollected()) << "once, also after a restart";
}

TEST_F(AllianceChampionshipJourney, TournamentsLeadToAlliancesAndBack) {
  StartBackend({.Level = 12, .Fortune = Backend::Fortune::Rich});
  GoToDay(1);
  StartGameAs(Words("own"));
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::BATTLE_INDEX));
  ASSERT_TRUE(RunUntil([] { return bool(AllianceChampionshipManager::GetActiveChampionship()); }));
  PopupTournamentListController::Open();
  ASSERT_TRUE(SeesPopup(PopupTournamentListController::POPUP_ID));
  TapOnPopup("_championshipButton");
  ASSERT_TRUE(See<GuildRow>("Fern Keepers")) << "he finds an alliance";

  ASSERT_TRUE(JoinFernKeepers());
  Open();
  TapOnPopup("_formerButton");
  TapOnPopup("_rankingButton");
  ASSERT_TRUE(RunUntil([] {
    const auto ranking = PopupManager::Instance().GetLastPopupOpened();
    return Orvex::FindObject(*ranking, "_message")->Get<Engine::Text>()->GetText() ==
           Localize("IDS_LEADERBOARD_NOBODY");
  })) << "nobody can get a place any more";
  EXPECT_TRUE(RunUntil([] {
    return Engine::Contains(Read(*PopupManager::Instance().GetLastPopupOpened()),
                            "- | Fern Keepers | " + Localize("IDS_MEMBERS", {4, GuildProvider::MAX_MEMBERS}));
  })) << "his own alliance is named all the same";
  TapOnPopup("_closeButton");
  TapOnPopup("_tournamentsButton");
  EXPECT_TRUE(SeesPopup(PopupTournamentListController::POPUP_ID));
}

}  // namespace
}  // namespace Zal
