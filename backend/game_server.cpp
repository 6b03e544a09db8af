#include "backend/game_server.h"

#include "engine/core/log.h"
#include "net/protocol/frame.h"
#include "net/protocol/packet.h"
#include "net/protocol/request_hash.h"

namespace Backend {

namespace {

constexpr uint32_t LARGEST_REQUEST = 4 << 20;
// As many critical commands are remembered for each player.
constexpr size_t REMEMBERED_ANSWERS = 200;

void Append(std::vector<uint8_t>& output, const std::string& name, Fields fields) {
  const std::vector<uint8_t> frame =
      OrvexNet::EncodeFrame(OrvexNet::MakePacket(name, Engine::New<Fields>(std::move(fields))));
  output.insert(output.end(), frame.begin(), frame.end());
}

void Remember(Account& player, const std::string& key, const Fields& answer) {
  while (player.AnsweredCommands.size() >= REMEMBERED_ANSWERS) {
    player.AnsweredCommands.Remove(std::string(player.AnsweredCommands.begin()->first));
  }
  player.AnsweredCommands[key] = Engine::New<Fields>(answer);
}

}  // namespace

GameServer::GameServer(Engine::Ptr<OrvexNet::SocketManager> sockets, uint16_t port,
                       Engine::Ptr<OrvexNet::TlsContext> tls, World& world, std::string hashWord)
    : _shared(std::make_shared<Shared>(Shared{world, std::move(hashWord)})),
      _listener(std::move(sockets), port, std::move(tls),
                [shared = _shared](const Engine::Ptr<OrvexNet::IConnection>& connection) {
                  Serve(shared, connection).Forget();
                }) {}

Engine::Task<> GameServer::Serve(std::shared_ptr<Shared> shared,
                                 Engine::Ptr<OrvexNet::IConnection> connection) {
  const auto session = Engine::New<Session>(shared->World, connection);
  OrvexNet::FrameDecoder frames(LARGEST_REQUEST);
  Bytes received(16384);
  try {
    while (true) {
      const Engine::Task<int32_t> reading = connection->ReadAsync(received, 1);
      const int32_t size = co_await reading;
      frames.Add(std::span(received).first(size));
      Bytes answers;
      while (const std::optional<Bytes> message = frames.Next()) {
        const Bytes answer = Answer(*shared, *session, *message);
        answers.insert(answers.end(), answer.begin(), answer.end());
      }
      if (answers.empty()) continue;
      const Engine::Task<int32_t> writing = connection->WriteAsync(answers);
      co_await writing;
    }
  } catch (const OrvexNet::SocketError&) {
    // The client has gone.
  } catch (const Engine::Cancelled&) {
    // The server ends.
  } catch (const Engine::Error& error) {
    Engine::LogWarning("Backend", std::string("A client is dropped: ") + error.what());
    connection->CloseAsync(OrvexNet::CloseType::Forced).Forget();
  }
}

GameServer::Bytes GameServer::Answer(const Shared& shared, Session& session,
                                     std::span<const uint8_t> message) {
  Bytes output;
  const auto envelope = OrvexNet::SfcReader(message).ReadValue().ToMap();
  if (!envelope || envelope->Get<int32_t>("a") == 0) {
    Append(output, "SFC.handshake", {});
    return output;
  }
  const OrvexNet::ReceivedCommand command = OrvexNet::ReadCommand(message);
  const Fields& request = command.Fields ? *command.Fields : Fields();
  Fields response;
  try {
    const std::string expected = OrvexNet::GenerateHash(request, command.Name, session.Salt, shared.HashWord);
    if (request.Get<std::string>("h") != expected) throw Refused("The request's hash is wrong.");
    response = Run(shared, session, command.Name, request);
    response["ok"] = true;
    response["uu"] = "";
  } catch (const Engine::Error& error) {
    Engine::LogWarning("Backend", command.Name + " is refused: " + error.what());
    response = {{"ok", false}, {"uu", ""}, {"r", "f"}};
  }
  response["s"] = request.Get<int64_t>("s");
  response["re"] = request.Get<std::string>("re", "O");
  response["nt"] = int64_t(0);
  Append(output, command.Name, std::move(response));
  for (auto& [name, fields] : std::exchange(session._pushes, {})) Append(output, name, std::move(fields));
  return output;
}

Fields GameServer::Run(const Shared& shared, Session& session, const std::string& id, const Fields& request) {
  const CommandTable::Command* command = shared.Commands.Find(id);
  if (!command) throw Refused("there is no such command.");
  if (!session.Player && command->Requirement == CommandTable::Needs::Login)
    throw Refused("nobody is logged in.");

  const int64_t timeStamp = request.Get<int64_t>("kts");
  const std::string key = id + " " + std::to_string(timeStamp);
  if (timeStamp != 0 && session.Player) {
    if (const auto answered = session.Player->AnsweredCommands.Get<Engine::Ptr<Fields>>(key))
      return *answered;
  }
  Fields answer = command->Run(session, request);
  if (session.Player) {
    if (timeStamp != 0) Remember(*session.Player, key, answer);
    session.World.Accounts.Save(*session.Player);
  }
  return answer;
}

}  // namespace Backend
