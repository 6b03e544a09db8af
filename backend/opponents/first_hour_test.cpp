// How often a new player wins his first battles, with the data that ship.
#include "backend/command_fixture.h"
#include "backend/opponents/opponents.h"
#include "backend/player/campaign.h"
#include "backend/player/challenges.h"
#include "backend/player/creatures.h"
#include "backend/player/status.h"

namespace Backend {
namespace {

using namespace Zal;

// With a hundred battles, one victory is exactly one percent.
constexpr int32_t BATTLES = 100;
// Each arena battle is against another team, so that a hundred of them say little.
constexpr int32_t ARENA_BATTLES = 300;

// How he chooses among the abilities that are ready.
enum class Tactics { Strongest, Any };

// Sets up matches as the server does, through AgainstComputer, and plays them to the end on a
// Battlefield. Side 0 follows the simple rule of Tactics, and side 1 is left to the setup's own
// ComputerPlayer, so the numbers depend on both the drawn teams and the computer's skill.
class FirstHourTest : public CommandFixture {
 protected:
  FirstHourTest() : CommandFixture(Beginning{}) {}

  // Without a key the request has no options at all, which is how the arena is asked for. With
  // one, the options hold what the battle is about and, under "pdp", the species of the team.
  static CreateMatch_Request Request(const std::string& mode, const std::string& key = "",
                                     const std::string& about = "", std::vector<std::string> team = {}) {
    CreateMatch_Request request;
    request.GameMode = mode;
    if (key.empty()) return request;
    request.Options = New<GameServerMap>();
    (*request.Options)[key] = about;
    OrvexNet::SessionList species;
    for (const std::string& one : team) species.emplace_back(one);
    (*request.Options)["pdp"] = species;
    return request;
  }

  // In percent.
  int32_t Victories(const CreateMatch_Request& request, Tactics tactics = Tactics::Strongest,
                    int32_t battles = BATTLES) {
    int32_t victories = 0;
    Look([&](Account& player) {
      // Each round asks for a new match, so a drawn opponent may differ from battle to battle. The
      // seed goes only to the Battlefield. IsWon doesn't get the account, so it can't enter a
      // result there.
      for (int32_t seed = 1; seed <= battles; ++seed)
        victories += IsWon(AgainstComputer(player, request), seed, tactics);
    });
    // Rounds down: 209 victories in 300 battles are 69 percent and miss a limit of 70, while 210
    // reach it.
    return 100 * victories / battles;
  }

 private:
  static bool IsWon(const MatchSetup& setup, int32_t seed, Tactics tactics) {
    Battlefield field(setup.Mode, seed);
    for (int32_t side = 0; side < 2; ++side) {
      for (const auto& creature : setup.Seats[side].Deck)
        field.Add(setup.Seats[side].Account, side, side, creature);
    }
    Turn turn(field);
    turn.PointsToWin = {setup.PointsToWin, setup.PointsToLose};
    // The limit of turns ends battles that nobody can finish. Without a winner by then, the battle
    // counts as not won.
    while (field.Turn < 50 && !turn.Winner()) {
      std::vector<Fighter*> entering;
      // The player sends in whoever is first in his hand, so the order of his team matters. The
      // computer chooses its replacement.
      if (!field.OnSeat(0)) entering.push_back(field.InHand(0).front());
      if (!field.OnSeat(1)) entering.push_back(setup.Computer.ChooseReplacement(field, field.InHand(1)));
      turn.Enter(entering);
      turn.Begin();
      // The previews told here carry the damage by which Choose picks, so it can't run before the
      // choice is opened.
      const Turn::Actions told = turn.OpenChoice();
      std::vector<Choice> choices;
      if (const Fighter* const mine = field.OnSeat(0))
        choices.push_back({Choice::Kind::Ability, mine->Id, Choose(field, *mine, told, tactics)});
      if (const Fighter* const other = field.OnSeat(1))
        choices.push_back(setup.Computer.Choose(field, *other));
      turn.Play(choices);
    }
    return turn.Winner() == 0;
  }

  // Takes only previews of his own fighter whose ability he can use now. At least one has to be
  // ready, as the maximum of an empty list is undefined.
  static int32_t Choose(Battlefield& field, const Fighter& mine, const Turn::Actions& told, Tactics tactics) {
    std::vector<std::pair<int32_t, int32_t>> ready;  // by damage
    for (const auto& preview : told.front().As<PhaseAction_AbilityPreview>()->AbilityPreviews) {
      if (preview->Unit->UnitId == mine.Id && mine.CanUse(preview->AbilityId))
        ready.emplace_back(preview->DamageAmount, preview->AbilityId);
    }
    // Pairs compare by damage first and then by ability id: of (40, 7) and (40, 9), the second is
    // taken.
    return tactics == Tactics::Any ? field.AnyOf(ready).second : std::ranges::max(ready).second;
  }
};

// Each species fights alone. As percentages round down, 100 admits not a single defeat.
TEST_F(FirstHourTest, EverybodyWinsTheFirstMission) {
  for (const char* const species : {"mossback", "briarkin", "duskhopper", "puddlefang"}) {
    const auto mission = Request("cmpn", "cmid", "mission_meadow_1", {species});
    EXPECT_EQ(Victories(mission, Tactics::Strongest), 100) << species;
    EXPECT_EQ(Victories(mission, Tactics::Any), 100) << species << ", whatever he taps";
  }
}

TEST_F(FirstHourTest, MostWinTheNextMissionsAndTheFirstTower) {
  // The earlier missions are marked as done first, because AddMission refuses one that isn't open
  // yet.
  Look([](Account& player) {
    for (const char* const won : {"mission_meadow_1", "mission_meadow_2"})
      player.Get<Campaign>().MakeMissionProgression(won).BaseMissionNotDone = false;
    player.Get<Challenges>().Of("tower_hatchlings").WinCounter = 2;
  });
  EXPECT_GE(Victories(Request("cmpn", "cmid", "mission_meadow_2", {"mossback", "briarkin", "duskhopper"})),
            70);
  EXPECT_GE(Victories(Request("cmpn", "cmid", "mission_meadow_3",
                              {"mossback", "briarkin", "duskhopper", "puddlefang"})),
            70);
  EXPECT_GE(Victories(Request("pve", "eid", "tower_hatchlings", {"mossback", "briarkin", "duskhopper"})), 70);
}

TEST_F(FirstHourTest, TheArenaIsKindToWhoIsNewOrLosesOften) {
  struct Case {
    int32_t Trophies;
    std::vector<int32_t> Levels;
    int32_t DefeatsInRow;
    int32_t AtLeast;
  };
  // The last case differs from the first only in its three defeats in a row, so the two limits, 95
  // and 70, show how much these are meant to help.
  for (const Case& one : {Case{0, {1, 1, 1, 1}, 0, 70}, Case{0, {2, 2, 1, 1}, 0, 90},
                          Case{150, {3, 3, 3, 3}, 0, 70}, Case{0, {1, 1, 1, 1}, 3, 95}}) {
    Look([&](Account& player) {
      player.Get<Status>().Trophies = one.Trophies;
      player.Get<Status>().DefeatsInRow = one.DefeatsInRow;
      // Levels go to the owned creatures by position, and at() throws if the player has fewer
      // creatures than the case has levels.
      for (size_t i = 0; i < one.Levels.size(); ++i)
        Creatures::Raise(*player.Get<Creatures>().Owned.at(i), one.Levels[i]);
    });
    EXPECT_GE(Victories(Request("pc2"), Tactics::Strongest, ARENA_BATTLES), one.AtLeast)
        << one.Trophies << " trophies, " << one.DefeatsInRow << " defeats";
  }
}

}  // namespace
}  // namespace Backend
