// What players say to one another in a battle, and for a while after it: emotes, and messages about their connections.
// Only who fought with them hears it. Computer players answer an emote now and then.
#include <algorithm>
#include <set>

#include "backend/battle/battle_ended.h"
#include "backend/battle/matches.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/login.h"
#include "backend/framework/outbox.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/collectibles.h"
#include "commands/battle/talk_messages.h"
#include "data/manager/data_manager.h"

namespace Backend {

using namespace Zal;

namespace {

// Who was in a player's last battle, himself among them.
struct LastBattles {
  std::map<int64_t, std::set<int64_t>> ByAccount;
};

std::set<int64_t> AccountsOf(const Match& match) {
  std::set<int64_t> accounts;
  for (const MatchSetup::Seat& seat : match.Setup.Seats) accounts.insert(seat.Account);
  return accounts;
}

// Those of his battle, or of his last one as long as they haven't fought elsewhere since.
void TellOthers(const Account& player, const OrvexNet::SfcServerEvent& event) {
  World& world = player.World;
  const auto match = MatchesOf(world).Find(player);
  auto& last = world.Live<LastBattles>().ByAccount;
  for (const int64_t account : match ? AccountsOf(*match) : last[player.Id]) {
    const auto other = account == player.Id ? nullptr : world.FindAccount(account);
    if (!other || MatchesOf(world).Find(*other) != match) continue;
    if (match || last[account] == last[player.Id]) Mention(*other, event);
  }
}

// After a moment, one of the emotes for the beginning of a battle.
void LetComputerAnswer(const Session& session) {
  constexpr double CHANCE = 0.5;
  World& world = *session.World;
  const auto match = MatchesOf(world).Find(*session.Player);
  if (!match || world.Random.NextDouble() >= CHANCE) return;
  OpponentBattleEmote_Response answer;
  for (const int64_t account : AccountsOf(*match)) {
    if (!match->HasPlayer(account)) answer.OwnerAccountID = account;
  }
  const auto emotes = DataManager::Instance().GetBattleStartEmoteGUID();
  if (answer.OwnerAccountID == 0 || emotes.empty()) return;
  answer.EmoteUID = emotes[world.Random.Next(0, static_cast<int32_t>(emotes.size()))];
  world.Clock.After(Orvex::TimeSpan::FromMilliseconds(world.Random.Next(1500, 4000)),
                    [&world, answer, account = session.Player->Id] {
                      if (const auto player = world.FindAccount(account)) Mention(*player, answer);
                    });
}

// For his goals, and for those of the others who see it.
void CountEmote(const Match& match, const Account& sender, const std::string& emote) {
  const std::string mode(GameModeToString(match.Setup.Mode));
  for (const int64_t account : AccountsOf(match)) {
    const auto player = match.HasPlayer(account) ? sender.World.FindAccount(account) : nullptr;
    if (player) player->Act([&] { player->Did(EmoteSent{emote, mode, account == sender.Id}); });
  }
}

void Say(Session& session, const BattleEmote_Request& request, BattleEmote_Response& answer) {
  if (!session.Player->Get<Collectibles>().Has(request.EmoteUID))
    throw Refused(CommandResults::COLLECTIBLE_NOT_OWNED);
  OpponentBattleEmote_Response emote;
  emote.OwnerAccountID = answer.OwnerAccountID = session.Player->Id;
  emote.EmoteUID = answer.EmoteUID = request.EmoteUID;
  TellOthers(*session.Player, emote);
  if (const auto match = MatchesOf(*session.World).Find(*session.Player))
    CountEmote(*match, *session.Player, request.EmoteUID);
  LetComputerAnswer(session);
}

void Broadcast(Session& session, const Broadcast_BattleSystemMessage_Request& request,
               Broadcast_BattleSystemMessage_Response& answer) {
  ReceiveBattleSystemMessage_Response message;
  message.OwnerAccountID = answer.OwnerAccountID = session.Player->Id;
  message.BattleSystemMessageId = answer.BattleSystemMessageId = request.BattleSystemMessageId;
  TellOthers(*session.Player, message);
}

// Short interruptions aren't worth a word.
void WatchWhoLeaves(Account& player, const PlayerLeft&) {
  if (!MatchesOf(player.World).Find(player)) return;
  player.World.Clock.After(Orvex::TimeSpan::FromSeconds(3), [&world = player.World, id = player.Id] {
    const auto gone = world.FindSession(id) ? nullptr : world.FindAccount(id);
    const auto match = gone ? MatchesOf(world).Find(*gone) : nullptr;
    if (!match) return;
    match->TellWhetherThere(id, false);
    ReceiveBattleSystemMessage_Response message;
    message.OwnerAccountID = id;
    message.BattleSystemMessageId = int64_t(BattleSystemMessageContent::PLAYER_DISCONNECTED);
    TellOthers(*gone, message);
  });
}

void WatchWhoComesBack(Account& player, const PlayerCame&) {
  if (const auto match = MatchesOf(player.World).Find(player)) match->TellWhetherThere(player.Id, true);
}

}  // namespace

const Area BATTLE_TALK([](CommandTable& commands) {
  commands.Add<BattleEmote_Request>(&Say);
  commands.Add<Broadcast_BattleSystemMessage_Request>(&Broadcast);
});
const Area LAST_BATTLES([](Deeds& deeds) {
  deeds.On<PlayerLeft>(&WatchWhoLeaves);
  deeds.On<PlayerCame>(&WatchWhoComesBack);
  deeds.On<BattleEnded>([](Account& player, const BattleEnded& battle) {
    player.World.Live<LastBattles>().ByAccount[player.Id] = AccountsOf(battle.Match);
  });
});

}  // namespace Backend
