#include "backend/framework/game_server.h"

#include "backend/framework/failed_answer.h"
#include "backend/framework/silent_clients.h"
#include "engine/core/log.h"
#include "engine/tasks/background.h"
#include "net/protocol/frame.h"
#include "net/protocol/packet.h"
#include "net/protocol/request_hash.h"
#include "net/transport/socket.h"
#include "net/transport/socket_scheduler.h"

namespace Backend {

using Engine::Ptr;
using Engine::Task;

namespace {

constexpr uint32_t LARGEST_REQUEST = 4 << 20;
constexpr size_t MOST_UNREAD = 8 << 20;  // bytes that a client hasn't taken yet

}  // namespace

GameServer::GameServer(Ptr<OrvexNet::SocketManager> sockets, uint16_t port, Ptr<OrvexNet::TlsContext> tls,
                       Ptr<World> world, std::string hashWord, CommandTable commands)
    : _shared(
          Engine::New<Shared>(Shared{sockets, std::move(world), std::move(hashWord), std::move(commands)})),
      _listener(std::move(sockets), port, std::move(tls),
                [shared = _shared](const Ptr<OrvexNet::IConnection>& connection) {
                  Serve(shared, connection).Forget();
                }) {}

Task<> GameServer::Serve(Ptr<Shared> shared, Ptr<OrvexNet::IConnection> connection) {
  const auto unread = std::make_shared<size_t>(0);
  const auto session =
      Engine::New<Session>(shared->World, [sockets = shared->Sockets, connection, unread](
                                              const std::string& command, const Ptr<GameServerMap>& event) {
        if (*unread > MOST_UNREAD) return;
        Bytes frame = OrvexNet::EncodeFrame(OrvexNet::MakePacket(command, event));
        *unread += frame.size();
        if (*unread <= MOST_UNREAD) return Write(sockets, connection, std::move(frame), unread).Forget();
        Engine::LogWarning("Backend", "A client that doesn't read is dropped.");
        connection->CloseAsync(OrvexNet::CloseType::Forced).WhenDone([] {});
      });
  DropWhenSilent(connection, [session] { return bool(session->Player); });
  try {
    co_await Talk(shared, session, connection);
  } catch (const OrvexNet::SocketError&) {
    // The client has gone.
  } catch (const Engine::Cancelled&) {
    // The server has.
  } catch (const Engine::Error& error) {
    Engine::LogWarning("Backend", std::string("A client is dropped: ") + error.what());
  }
  session->End();
  connection->CloseAsync(OrvexNet::CloseType::Forced).WhenDone([] {});
}

// Takes its turn behind the work that is being done.
Task<> GameServer::Write(Ptr<OrvexNet::SocketManager> sockets, Ptr<OrvexNet::IConnection> connection,
                         Bytes frame, std::shared_ptr<size_t> unread) {
  co_await Engine::SwitchTo(*sockets->Scheduler());
  try {
    co_await connection->WriteAsync(frame);
    *unread -= frame.size();
  } catch (const OrvexNet::SocketError&) {
    // The client has gone.
  }
}

Task<> GameServer::Talk(Ptr<Shared> shared, Ptr<Session> session, Ptr<OrvexNet::IConnection> connection) {
  OrvexNet::FrameDecoder frames(LARGEST_REQUEST);
  Bytes received(16384);
  bool hasGreeted = false;
  while (true) {
    const int32_t size = co_await connection->ReadAsync(received, 1);
    frames.Add(std::span(received).first(size));
    while (const std::optional<Bytes> message = frames.Next()) {
      if (shared->World->HasEnded) co_return;
      const Bytes answer =
          std::exchange(hasGreeted, true)
              ? Answer(*shared, *session, *message)
              : OrvexNet::EncodeFrame(OrvexNet::MakePacket("SFC.handshake", Engine::New<GameServerMap>()));
      co_await connection->WriteAsync(answer);
    }
  }
}

GameServer::Bytes GameServer::Answer(const Shared& shared, Session& session,
                                     std::span<const uint8_t> message) {
  const OrvexNet::ReceivedCommand command = OrvexNet::ReadCommand(message);
  const GameServerMap request = command.Fields ? *command.Fields : GameServerMap();
  GameServerMap answer;
  try {
    answer = *Run(shared, session, command.Name, request);
  } catch (const Engine::Error& error) {
    answer = AnswerToFailure(command.Name, error);
  }
  answer["s"] = request.Get<int64_t>("s");
  answer["re"] = request.Get<std::string>("re", "O");
  return OrvexNet::EncodeFrame(
      OrvexNet::MakePacket(command.Name, Engine::New<GameServerMap>(std::move(answer))));
}

Ptr<GameServerMap> GameServer::Run(const Shared& shared, Session& session, const std::string& id,
                                   const GameServerMap& request) {
  if (request.Get<std::string>("h") != OrvexNet::GenerateHash(request, id, session.Salt(), shared.HashWord))
    throw BadRequest("Its hash is wrong.");
  if (!session.Take(request.Get<int64_t>("s"))) throw BadRequest("Its sequence id has come before.");
  return shared.Commands.Run(session, id, request);
}

}  // namespace Backend
