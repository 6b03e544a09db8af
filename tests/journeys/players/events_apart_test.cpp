// What the collector of events knows of two people who play at once.
#include <set>

#include "backend/web/collector.h"
#include "base/json/json_value.h"
#include "tests/journeys/fixtures/shared_backend.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class EventsApartJourney : public SharedBackendFixture {
 protected:
  // By player: from which devices his events came, and in which sessions. Before a login, nobody knows whose they are.
  using Origins = std::map<std::string, std::set<std::string>>;
  static Origins Collected(const Told& told) {
    Origins players;
    const Engine::Folder events(told[0] + "/../server/persistent/backend/" + Backend::Collector::FOLDER);
    for (const std::string& file : events.List()) {
      std::string written = events.Read(file);
      written.erase(written.rfind('\n') + 1);  // the last line may be half there
      for (const std::string& line : Orvex::Split(written, '\n')) {
        if (line.empty()) continue;
        const Orvex::JsonValue event = Orvex::JsonValue::Parse(line);
        const Orvex::JsonValue* const player = event.Find("userId")->Find("value");
        if (player)
          players[player->ToText()].insert(event.Find("deviceId")->ToJson() +
                                           event.Find("sessionUUID")->ToText());
      }
    }
    return players;
  }
  // Until events of both are there, in the main menu.
  void Play(const Told& told) {
    StartGameAs(told);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    EXPECT_TRUE(RunUntil([&] { return Collected(told).size() == 2; }));
  }
};

TEST_F(EventsApartJourney, EachPlayerHasHisOwnSession) {
  if (const auto told = SecondProcess::Told()) return Play(*told);
  StartBackend({.Level = 12});
  SecondProcess other(Words("other"));
  Play(Words("own"));
  ASSERT_TRUE(other.Succeeds());
  const Origins players = Collected(Words("own"));
  ASSERT_EQ(players.size(), 2u);
  for (const auto& [player, origins] : players) EXPECT_EQ(origins.size(), 1u) << player;
  EXPECT_NE(players.begin()->second, players.rbegin()->second);
}

}  // namespace
}  // namespace Zal
