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
  // Of what client and server send, this piece arrives by half, and the line breaks. 0 cuts nothing.
  std::atomic<int> PiecesUntilCut = 0;
  // The client receives each byte by itself.
  std::atomic<bool> Trickles = false;

 private:
  void Connect(int client, uint16_t serverPort);
  void Exchange(int client, int server);
  // Passes on what has come. False at the end of the connection.
  bool Pass(int from, int to, bool trickles);

  std::mutex _lock;
  std::set<int> _ends;
  Engine::TestServer _server;
};

}  // namespace Backend
