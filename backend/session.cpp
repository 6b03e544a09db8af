#include "backend/session.h"

#include "base/support/guid.h"
#include "engine/tasks/background.h"
#include "net/protocol/frame.h"
#include "net/protocol/messages.h"
#include "net/protocol/packet.h"
#include "net/protocol/sfc_serializer.h"
#include "net/transport/socket.h"
#include "net/transport/socket_scheduler.h"

namespace Backend {

using Engine::Ptr;
using Engine::Task;

namespace {

// Clients take a token to last for ten minutes.
constexpr auto TOKEN_RENEWAL = Orvex::TimeSpan::FromMilliseconds(5 * 60 * 1000);
constexpr size_t REMEMBERED_SEQUENCE_IDS = 1000;

}  // namespace

Ptr<Session> World::FindPlayer(int64_t account) const {
  const auto place = Players.find(account);
  return place == Players.end() ? nullptr : place->second.Lock();
}

Session::Session(Ptr<Backend::World> world, Ptr<OrvexNet::SocketManager> sockets,
                 Ptr<OrvexNet::IConnection> connection)
    : World(std::move(world)), _sockets(std::move(sockets)), _connection(std::move(connection)) {}

void Session::LogIn(const Ptr<Account>& player) {
  if (const Ptr<Session> other = World->FindPlayer(player->Id)) {
    other->Push("c.ab", OrvexNet::BumpResponse());
    other->End();
  }
  Player = player;
  _salt = Orvex::Guid::NewGuid().ToText();
  _token = Orvex::Guid::NewGuid().ToText();
  World->Players[player->Id] = Ptr<Session>(shared_from_this());
  RenewToken(Ptr<Session>(shared_from_this())).Forget();
}

void Session::Push(const std::string& command, const OrvexNet::SfcServerEvent& event) {
  const auto packet = OrvexNet::MakePacket(command, OrvexNet::SfcSerializer::ToMap(event));
  Write(_sockets, _connection, OrvexNet::EncodeFrame(packet)).Forget();
}

// Takes its turn behind the work that is being done.
Task<> Session::Write(Ptr<OrvexNet::SocketManager> sockets, Ptr<OrvexNet::IConnection> connection,
                      std::vector<uint8_t> frame) {
  co_await Engine::SwitchTo(*sockets->Scheduler());
  try {
    const Task<int32_t> writing = connection->WriteAsync(frame);
    co_await writing;
  } catch (const OrvexNet::SocketError&) {
    // The client has gone.
  }
}

Task<> Session::RenewToken(Ptr<Session> session) {
  while (true) {
    session->PushToken();
    const Task<> pause = session->_sockets->Delay(TOKEN_RENEWAL, session->_ending.Token());
    co_await pause;
  }
}

void Session::PushToken() {
  OrvexNet::GameUpdateToken token;
  token.Token = _token;
  token.SequenceId = ++_tokenCount;
  Push("c.gtk", token);
}

bool Session::Take(int64_t sequenceId) {
  if (!_sequenceIds.insert(sequenceId).second) return false;
  if (_sequenceIds.size() > REMEMBERED_SEQUENCE_IDS) _sequenceIds.erase(_sequenceIds.begin());
  return true;
}

void Session::End() {
  _ending.Cancel();
  if (!Player) return;
  if (World->FindPlayer(Player->Id).Get() == this) World->Players.erase(Player->Id);
  Player = nullptr;
}

}  // namespace Backend
