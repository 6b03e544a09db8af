#include <algorithm>
#include <memory>
#include <set>

#include "devtools/framework/record_options.h"
#include "devtools/menus/battles/battle_menus.h"
#include "devtools/menus/battles/battle_setup.h"
#include "features/friendly_battles/friendly_battles.h"

namespace Zal {

namespace {

using Composed = std::shared_ptr<BattleSetup>;

const std::vector<DebugOption> MODES = {
    {"Raid", std::to_string(int32_t(GameMode::Raid))},
    {"Legacy pvp", std::to_string(int32_t(GameMode::Pvp_Legacy))},
    {"Battle FTUE", std::to_string(int32_t(GameMode::Battle_Tuto))},
    {"PvE Challenge", std::to_string(int32_t(GameMode::PvEChallenge))},
    {"Friendly Challenge", std::to_string(int32_t(GameMode::FriendlyChallenge))},
    {"Tournament", std::to_string(int32_t(GameMode::Tournament))},
    {"Seasonal", std::to_string(int32_t(GameMode::Seasonal))},
    {"Campaign", std::to_string(int32_t(GameMode::Campaign))},
    {"Brawl", std::to_string(int32_t(GameMode::Brawl))}};
const std::vector<DebugOption> PLAYERS = {{"Human", "0"},     {"Toto", "1"},    {"Little Timmy", "2"},
                                          {"Norman", "3"},    {"Varkhan", "4"}, {"Kel Vorin", "5"},
                                          {"Paramecium", "6"}};

void ListBattle(DebugMenu& menu, const Composed& setup) {
  menu.Choice(
      "Mode", NameOfOption(MODES, std::to_string(int32_t(setup->Mode()))), [] { return MODES; },
      [setup](const std::string& mode) { setup->SetMode(GameMode(std::stoi(mode))); });
  if (const auto battles = setup->Battles(); !battles.empty()) {
    menu.Choice(
        "Battle", NameOfOption(battles, setup->Battle()), [battles] { return battles; },
        [setup](const std::string& battle) { setup->SetBattle(battle); });
  }
  if (auto arenas = setup->Arenas(); !arenas.empty()) {
    arenas.insert(arenas.begin(), {"As usual", ""});
    menu.Choice(
        "Arena", NameOfOption(arenas, setup->Arena), [arenas] { return arenas; },
        [setup](const std::string& arena) { setup->Arena = arena; });
  }
  menu.Switch("Any creatures", setup->IsUsingCheatDeck,
              [setup](bool isOn) { setup->IsUsingCheatDeck = isOn; });
  if (setup->CanLookForOpponent()) {
    menu.Switch("Look for an opponent", setup->IsUsingMatchmaking,
                [setup](bool isOn) { setup->IsUsingMatchmaking = isOn; });
  }
  if (!FriendlyBattles::IsValid()) return;
  menu.Switch("Friends fight at once", FriendlyBattles::Instance().IsComputerChallenged,
              [](bool isOn) { FriendlyBattles::Instance().IsComputerChallenged = isOn; });
}

void ListPlayer(DebugMenu& menu, const Composed& setup, BattleSetup::Player& player,
                const std::string& name) {
  menu.Choice(
      name, PLAYERS.at(size_t(player.Type)).Text, [] { return PLAYERS; },
      [setup, &player](const std::string& type) { player.Type = BattleSetup::PlayerType(std::stoi(type)); });
  if (player.Type == BattleSetup::PlayerType::Human)
    menu.Number(name + "'s account", player.AccountId,
                [setup, &player](int64_t account) { player.AccountId = account; }, {});
}

void ListCreatures(DebugMenu& menu, const Composed& setup, BattleSetup::Player& player,
                   const std::string& name) {
  const auto options = setup->CreatureOptions();
  const bool isInRaid = setup->Mode() == GameMode::Raid;  // where each has one
  for (size_t i = 0; i < (isInRaid ? 1 : player.Creatures.size()); i++) {
    std::string& creature = player.Creatures[i];
    menu.Choice(
        name + "'s creature " + std::to_string(i + 1), NameOfOption(options, creature),
        [options] { return options; }, [setup, &creature](const std::string& chosen) { creature = chosen; });
  }
  menu.Buttons({{"Copy", [setup, &player] { setup->Copied = player.Creatures; }},
                {"Paste", [setup, &player] { player.Creatures = setup->Copied; }},
                {"Clear", [setup, &player] { player.Creatures = {}; }}});
}

void ListTeam(DebugMenu& menu, const Composed& setup, size_t team) {
  BattleSetup::Team& players = setup->Teams[team];
  menu.Heading(team == 0 ? "Own side" : "Opponents");
  if (setup->HasManyPlayers(team)) {
    menu.Number(team == 0 ? "Players" : "Opposing players", int64_t(players.Size),
                [setup, &players](int64_t size) {
                  players.Size = size_t(std::clamp<int64_t>(size, 1, BattleSetup::MOST_PLAYERS));
                });
  }
  for (size_t i = 0; i < players.Size; i++) {
    const std::string name = (team == 0 ? "Player " : "Opponent ") + std::to_string(i + 1);
    const bool isDeveloper = team == 0 && i == 0;
    if (!isDeveloper) ListPlayer(menu, setup, players.Players[i], name);
    if (setup->IsUsingCheatDeck) ListCreatures(menu, setup, players.Players[i], name);
  }
}

void ListSkins(DebugMenu& menu, const Composed& setup) {
  std::set<std::string> seen;
  for (const BattleSetup::Player& opponent : setup->Teams[1].Players) {
    for (const std::string& creature : opponent.Creatures) {
      if (creature.empty() || !seen.insert(creature).second) continue;
      auto skins = SkinOptions(creature);
      if (skins.empty()) continue;
      skins.insert(skins.begin(), {"None", ""});
      menu.Choice(
          "Skin of " + NameOfOption(CreatureOptions(), creature), NameOfOption(skins, setup->Skins[creature]),
          [skins] { return skins; },
          [setup, creature](const std::string& skin) { setup->Skins[creature] = skin; });
    }
  }
}

}  // namespace

void ShowBattleSetupMenu(DebugMenu& menu) {
  auto& setup = menu.Keep<Composed>();
  if (!setup) setup = std::make_shared<BattleSetup>();
  ListBattle(menu, setup);
  menu.Button("Start", [setup] { setup->Start(); });
  ListTeam(menu, setup, 0);
  // A raid brings its own opponents.
  if (setup->Mode() == GameMode::Raid) return;
  ListTeam(menu, setup, 1);
  if (setup->IsUsingCheatDeck) ListSkins(menu, setup);
  menu.Button("Save creatures", [setup] { setup->SaveDecks(); });
}

}  // namespace Zal
