// For tests: the line between clients and the game server, which may be as bad as lines are.
#pragma once
#include <atomic>
#include <set>

#include "engine/web/test_server.h"

namespace Backend {

class Line {
 public:
  // Clients connect to its own port, and reach the server at the other one.
  explicit Line(uint16_t serverPort)
      : _server([this, serverPort](int client) { Connect(client, serverPort); }) {}
  uint16_t Port() const;

  // Breaks all connections, with what is on its way. Any thread.
  void Cut();
  // Cuts, and lets no new connection through until it is mended. Any thread.
  void Break();
  void Mend() { _isBroken = false; }
  // What is sent on the present connections is lost from now on, and nobody is told. New ones work. Any thread.
  void Freeze() { _frozen = _connections.load(); }
  // How often clients have tried in vain since it broke.
  std::atomic<int> Refusals = 0;
  // Of what client and server send, this piece arrives by half, and the line breaks. 0 cuts nothing.
  std::atomic<int> PiecesUntilCut = 0;
  // The client receives each byte by itself.
  std::atomic<bool> Trickles = false;

 private:
  void Connect(int client, uint16_t serverPort);
  void Exchange(int client, int server);
  // Of a client who gets no more answers.
  static void WaitForEnd(int client);
  // Passes on what has come. False at the end of the connection.
  bool Pass(int from, int to, bool trickles);

  std::mutex _lock;
  std::set<int> _ends;
  std::atomic<bool> _isBroken = false;
  std::atomic<int> _connections = 0;  // so far
  std::atomic<int> _frozen = 0;       // of them, the first ones
  Engine::TestServer _server;
};

}  // namespace Backend
