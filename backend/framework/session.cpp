/*
 * Ties a client's connection to a player and undoes that when he goes. LogIn makes it the world's
 * session for him, while Enter lists it among the side sessions with a callback, and End tells the
 * two apart by whether that callback is set. Messages pass through the world's States, so they
 * wait for the running change to be saved.
 */
#include "backend/framework/session.h"

#include "backend/framework/login.h"
#include "backend/framework/side_sessions.h"
#include "base/support/guid.h"
#include "base/values/units_of_time.h"
#include "net/protocol/message_registry.h"
#include "net/protocol/messages.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using Engine::Ptr;

namespace {

// Clients take a token to last for ten minutes.
constexpr auto TOKEN_RENEWAL = Orvex::TimeSpan::FromMilliseconds(5 * Orvex::MS_PER_MINUTE);
constexpr size_t REMEMBERED_SEQUENCE_IDS = 1000;

}  // namespace

void Session::LogIn(const Ptr<Account>& player) {
  // The older session has to end before the new one takes its place in Players, since End tells
  // the player's account that he left only while the world still finds that session.
  if (const Ptr<Session> other = World->FindSession(player->Id)) {
    other->Push(OrvexNet::BumpResponse());
    other->End();
  }
  Player = player;
  _salt = Orvex::Guid::NewGuid().ToText();
  _token = Orvex::Guid::NewGuid().ToText();
  World->Players[player->Id] = Ptr<Session>(shared_from_this());
  PushTokens();
}

void Session::Enter(const Ptr<Account>& player, std::function<void()> left) {
  Player = player;
  _salt = Orvex::Guid::NewGuid().ToText();
  _left = std::move(left);
  auto& all = World->Live<SideSessions>().All;
  // End leaves its entry in this list, so whatever is gone or has no player any more is swept out
  // here.
  std::erase_if(all, [](const auto& known) {
    const auto session = known.second.Lock();
    return !session || !session->Player;
  });
  all.emplace(player->Id, Ptr<Session>(shared_from_this()));
}

void Session::Push(const OrvexNet::SfcServerEvent& event) const {
  const std::string& command = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(event)).Id;
  const Ptr<GameServerMap> message = OrvexNet::SfcSerializer::ToMap(event);
  World->States.WhenSaved([send = _send, command, message] { send(command, message); });
}

void Session::PushTokens() {
  OrvexNet::GameUpdateToken token;
  token.Token = _token;
  token.SequenceId = ++_tokenCount;
  Push(token);
  // The timer holds the session weakly and so doesn't keep it alive. Once End has cleared Player,
  // the next turn does nothing and the chain stops.
  World->Clock.After(TOKEN_RENEWAL, [weak = weak_from_this()] {
    const auto session = weak.lock();
    if (session && session->Player) session->PushTokens();
  });
}

bool Session::Take(int64_t sequenceId) {
  // Once 1 to 1000 are remembered, taking 1001 drops 1 and sets the limit to 1. From then on 1 is
  // refused by the limit and 2 to 1001 by the set.
  if (sequenceId <= _lastForgottenId || !_sequenceIds.insert(sequenceId).second) return false;
  if (_sequenceIds.size() > REMEMBERED_SEQUENCE_IDS) {
    _lastForgottenId = *_sequenceIds.begin();
    _sequenceIds.erase(_sequenceIds.begin());
  }
  return true;
}

void Session::End() {
  if (!Player) return;
  // Player is cleared first, so that a second End, even from within the callback, returns at once.
  const Ptr<Account> player = std::exchange(Player, nullptr);
  if (const auto left = std::exchange(_left, nullptr)) {
    if (!World->HasEnded) World->Act(left);
    return;
  }
  if (World->FindSession(player->Id).Get() != this) return;
  World->Players.erase(player->Id);
  if (!World->HasEnded) World->Act([&player] { player->Did(PlayerLeft()); });
}

}  // namespace Backend
