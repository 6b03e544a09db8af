#include "devtools/menus/battles/battle_setup.h"

#include <algorithm>
#include <set>

#include "battle/match/match_controller.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/battle/computer_accounts.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/framework/command_ids.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/raid_data.h"
#include "data/records/events/tournament_creatures_rule_object.h"
#include "data/records/map/campaign_data.h"
#include "data/records/settings/geoloc_arena_data.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/record_options.h"
#include "engine/core/contains.h"
#include "events/cheat_events.h"
#include "events/command_events.h"
#include "events/debug_menu_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/matchmaking/matchmaking_commands.h"
#include "net/runtime/preferences.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"

namespace Zal {

using PlayerType = BattleSetup::PlayerType;

namespace {

constexpr const char *CACHE_NAME = "BattleMainMenuDebug.json", *CACHE_KEY = "BattleMainMenuDebug";

// What stays from one use of the menu to the next.
struct BattleMainMenuDebugCacheData {
  void Describe(Engine::Fields& fields) {
    fields("accountId", AccountId);
    fields("GameMode", Mode);
    fields("teamsSize", TeamsSize);
    fields("playerType", Types);
    fields("arena", Arena);
    fields("battle", Battle);
  }

  bool HasAllPlayers() const {
    constexpr size_t TEAMS = 2, PLAYERS = TEAMS * BattleSetup::MOST_PLAYERS;
    return AccountId.size() == PLAYERS && Types.size() == PLAYERS && TeamsSize.size() == TEAMS;
  }

  std::vector<int64_t> AccountId;  // of all players, also of those who don't take part
  int32_t Mode = 0;
  std::vector<int32_t> TeamsSize, Types;
  std::string Arena, Battle;
};

OrvexNet::Preferences OpenCache() {
  return {OrvexNetWrapper::GetService<OrvexNet::DirectoryManager>(), CACHE_NAME, nullptr};
}

template <class Record>
std::vector<DebugOption> OptionsOf(std::string Record::* name) {
  std::vector<DebugOption> options;
  for (const auto& [guid, record] : GetTable<Record>()) {
    const std::string text = Localize((*record).*name);
    options.push_back({text.empty() ? guid : text, guid});
  }
  return options;
}

bool HasTutorial(const std::string& mission) {
  const auto record = DataLink<CampaignMissionData>(mission).GetNoWarning();
  const auto battle = record ? record->BattleData.GetNoWarning() : nullptr;
  return battle && battle->GetTutoBattleData();
}

// Elsewhere, what the battle is about decides.
bool IsArenaFree(GameMode mode) {
  GameModeSettings settings;
  settings.GameMode = mode;
  return settings.IsGameModePvP();
}

PlayerType TypeOf(AIName persona) { return PlayerType(int32_t(persona) + 1); }

// Some arenas have what never moves in a scene of its own, whatever the time of the day: "Battle_Field_Day" stands on
// "Battle_Field".
std::string StaticSceneOf(const std::string& arena) {
  const size_t last = arena.rfind('_');
  const std::string time = last == arena.npos ? "" : arena.substr(last + 1);
  return time == "Day" || time == "Night" ? arena.substr(0, last) : "";
}

}  // namespace

BattleSetup::BattleSetup() {
  _listeners.Add(EventDelegate::CheatDeckRetrieved, [this](const Ptr<Cheat_GetDeck_Response>& answer) {
    if (answer) ShowDecks(answer->CheatDecks);
  });
  _listeners.Add(EventDelegate::SetCheatDeck, [this] {
    if (std::exchange(_isStarting, false)) Begin();
  });
  Teams[0].Players[0].Type = PlayerType::Human;
  Load();
  Ask(Cheat_GetDeck_Request()).Forget();
}

void BattleSetup::SetMode(GameMode mode) {
  _mode = mode;
  Arena.clear();
  for (Team& team : Teams) team.Size = 1;
  const auto battles = Battles();
  SetBattle(battles.empty() ? "" : battles.front().Key);
}

// A raid says how many may take part.
void BattleSetup::SetBattle(const std::string& battle) {
  _battle = battle;
  const auto raid = _mode == GameMode::Raid ? DataLink<RaidData>(battle).GetNoWarning() : nullptr;
  if (!raid) return;
  Teams[0].Size = size_t(std::clamp(raid->HumanPlayerCount, 1, int32_t(MOST_PLAYERS)));
  Teams[1].Size = std::clamp(raid->AiPlayers.size(), size_t(1), MOST_PLAYERS);
  for (size_t i = 0; i < std::min(raid->AiPlayers.size(), MOST_PLAYERS); i++) {
    Player& opponent = Teams[1].Players[i];
    opponent.Type = TypeOf(raid->AiPlayers[i].AIName);
    const auto creature = raid->AiPlayers[i].Creature;
    opponent.Creatures = {creature ? creature->CreatureStaticData.Guid : ""};
  }
}

// --- What there is to choose from

std::vector<DebugOption> BattleSetup::Battles() const {
  std::vector<DebugOption> options;
  switch (_mode) {
    case GameMode::Campaign:
      return OptionsOf(&CampaignMissionData::MissionTitle);
    case GameMode::Battle_Tuto:
      options = OptionsOf(&CampaignMissionData::MissionTitle);
      std::erase_if(options, [](const DebugOption& mission) { return !HasTutorial(mission.Key); });
      return options;
    case GameMode::PvEChallenge:
      return OptionsOf(&PVEChallengeData::Name);
    case GameMode::Raid:
      return OptionsOf(&RaidData::Name);
    case GameMode::Brawl:
      for (const auto& brawl : LiveEvents<BrawlEvent>::Running())
        options.push_back({Localize(brawl->GetBrawlTitle()), brawl->TrackingId});
      return options;
    default:
      return options;
  }
}

std::vector<DebugOption> BattleSetup::Arenas() const {
  std::set<std::string> scenes;
  if (_mode == GameMode::Raid) {
    if (const auto arena = DataManager::Instance().GetRaidArenaData())
      scenes = {arena->ArenaSceneNameDay, arena->ArenaSceneNameNight};
  } else if (IsArenaFree(_mode)) {
    for (const auto& arena : DataManager::Instance().GetAllArenaStaticDatas())
      scenes.insert(arena->ArenaSceneName);
  }
  std::vector<DebugOption> options;
  for (const std::string& scene : scenes) options.push_back({scene, scene});
  return options;
}

// A brawl may allow only some.
std::vector<DebugOption> BattleSetup::CreatureOptions() const {
  std::vector<DebugOption> options = Zal::CreatureOptions(CreatureDisplayCondition::EnabledInBattle);
  const auto brawl = _mode == GameMode::Brawl ? BrawlEventManager::GetBrawlEvent(_battle) : nullptr;
  if (const auto rule = brawl ? brawl->CreaturesRule : nullptr) {
    const auto listed = rule->GetCreatureList();
    const bool isAllowed = rule->ListType == CreatureListType::Included;
    std::erase_if(options, [&](const DebugOption& species) {
      const bool isListed = Engine::Contains(listed, species.Key, &DataLink<CreatureStaticData>::Guid);
      return isListed != isAllowed;
    });
  }
  options.insert(options.begin(), {"None", ""});
  return options;
}

bool BattleSetup::HasManyPlayers(size_t team) const {
  return _mode == GameMode::Brawl || (_mode == GameMode::Raid && team == 0);
}

bool BattleSetup::CanLookForOpponent() const {
  return _mode == GameMode::Pvp_Legacy || _mode == GameMode::Brawl;
}

// --- The creatures

void BattleSetup::ShowDecks(const std::vector<TeamDecks>& decks) {
  for (size_t team = 0; team < std::min(decks.size(), Teams.size()); team++) {
    for (size_t i = 0; i < std::min(decks[team].Decks.size(), MOST_PLAYERS); i++) {
      const std::vector<std::string>& creatures = decks[team].Decks[i]->CreatureList;
      auto& slots = Teams[team].Players[i].Creatures = {};
      std::copy_n(creatures.begin(), std::min(creatures.size(), slots.size()), slots.begin());
    }
    Skins.insert(decks[team].CheatCreatureSkinMap.begin(), decks[team].CheatCreatureSkinMap.end());
  }
}

void BattleSetup::SaveDecks(bool isStarting) {
  _isStarting = isStarting;
  Cheat_SetDeck_Request request;
  for (const Team& team : Teams) {
    TeamDecks& decks = request.CheatDecks.emplace_back();
    for (const Player& player : team.Players) {
      const auto deck =
          New<CreatureDeck>(CreatureDeckContextId::CHEAT, std::string(CreatureDeck::DEFAULT_DECK_SUBID));
      std::ranges::copy_if(player.Creatures, std::back_inserter(deck->CreatureList),
                           [](const std::string& creature) { return !creature.empty(); });
      decks.Decks.push_back(deck);
    }
  }
  for (const auto& [species, skin] : Skins)
    if (!skin.empty()) request.CheatDecks.back().CheatCreatureSkinMap[species] = skin;
  SendCheat(request).Forget();
}

// --- The match

void BattleSetup::Start() {
  ReplaceInvalidHuman();
  if (!IsUsingCheatDeck) return Begin();
  SaveDecks(true);
}

void BattleSetup::ReplaceInvalidHuman() {
  Teams[0].Players[0].Type = PlayerType::Human;
  Teams[0].Players[0].AccountId = LoginManager::Instance().AccountId();
  for (Team& team : Teams) {
    for (Player& player : team.Players)
      if (player.Type == PlayerType::Human && player.AccountId <= 0) player.Type = PlayerType::Norman;
  }
}

// Each of the computer's players has an account of his own.
std::vector<std::vector<int64_t>> BattleSetup::GetAccountIdTeams() const {
  std::map<PlayerType, int64_t> taken;
  std::vector<std::vector<int64_t>> teams;
  for (const Team& team : Teams) {
    auto& accounts = teams.emplace_back();
    for (size_t i = 0; i < team.Size; i++) {
      const Player& player = team.Players[i];
      accounts.push_back(player.Type == PlayerType::Human
                             ? player.AccountId
                             : FirstAccountOf(AIName(int32_t(player.Type) - 1)) - taken[player.Type]++);
    }
  }
  return teams;
}

void BattleSetup::Begin() {
  Save();
  GameModeSettings& settings = MatchController::Instance().Settings;
  settings.GameMode = _mode;
  settings.IsUsingCheatDeck = IsUsingCheatDeck;
  if (!Arena.empty()) {
    settings.BattleArenaName = Arena;
    settings.BattleStaticArenaName = StaticSceneOf(Arena);
  }
  MatchController::Instance().EventId = _mode == GameMode::Brawl ? _battle : "";
  if (IsUsingMatchmaking && CanLookForOpponent()) {
    AskForMatchmaking();
  } else {
    CreateTeamMatch();
  }
  EventDelegate::FireCloseDebugMenu();  // and with the menu, this ends
}

void BattleSetup::CreateTeamMatch() const {
  using namespace BattleInputCommandParameters;
  MatchController& match = MatchController::Instance();
  match.SetAccountsIdInTheMatch(GetAccountIdTeams());
  const std::map<GameMode, Key<std::string>> keys = {{GameMode::Campaign, CAMPAIGN_MISSION_ID},
                                                     {GameMode::Battle_Tuto, CAMPAIGN_MISSION_ID},
                                                     {GameMode::PvEChallenge, PVE_EVENT_ID},
                                                     {GameMode::Raid, RAID_DATA_ID},
                                                     {GameMode::Brawl, BRAWL_EVENT_ID}};
  const auto parameters = New<Parameters>();
  if (const auto key = keys.find(_mode); key != keys.end()) parameters->addParam(key->second, _battle);
  EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, parameters);
}

// --- What stays

void BattleSetup::Load() {
  OrvexNet::Preferences cache = OpenCache();
  cache.LoadFromDisk();
  const auto saved = cache.TryGet<BattleMainMenuDebugCacheData>(CACHE_KEY);
  if (!saved || !saved->HasAllPlayers()) return;
  SetMode(GameMode(saved->Mode));
  SetBattle(saved->Battle);
  Arena = saved->Arena;
  size_t place = 0;
  for (size_t i = 0; i < Teams.size(); i++) {
    Teams[i].Size = size_t(std::clamp(saved->TeamsSize[i], 1, int32_t(MOST_PLAYERS)));
    for (Player& player : Teams[i].Players) {
      player.Type = PlayerType(std::clamp(saved->Types[place], 0, int32_t(PlayerType::Paramecium)));
      player.AccountId = saved->AccountId[place++];
    }
  }
}

void BattleSetup::Save() const {
  BattleMainMenuDebugCacheData saved{.Mode = int32_t(_mode), .Arena = Arena, .Battle = _battle};
  for (const Team& team : Teams) {
    saved.TeamsSize.push_back(int32_t(team.Size));
    for (const Player& player : team.Players) {
      saved.Types.push_back(int32_t(player.Type));
      saved.AccountId.push_back(player.Type == PlayerType::Human ? player.AccountId : 0);
    }
  }
  OrvexNet::Preferences cache = OpenCache();
  cache.SetStructure(CACHE_KEY, saved);
  cache.SaveToDisk();
}

}  // namespace Zal
