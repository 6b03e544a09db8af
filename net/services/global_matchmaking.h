// Looks for an opponent at the server for matchmaking, one search at a time, and is connected only meanwhile. Main thread.
//
//   const GlobalMatchmaking::Opponent found = co_await matchmaking->Find(windows, [this] { return _isLooking; });
#pragma once
#include "net/services/matchmaking_messages.h"
#include "net/services/side_client.h"

namespace OrvexNet {

class GlobalMatchmaking : public SideClient {
 public:
  using Opponent = Engine::Ptr<MatchmakingAnswerReceived>;
  // One of the searches that follow one another until somebody comes.
  struct Window {
    Engine::Ptr<MatchmakingMakeRequest> Wanted;
    // From the moment on at which the server looks. None lasts as long as the whole search.
    std::optional<Orvex::TimeSpan> Time;
  };

  explicit GlobalMatchmaking(Engine::Ptr<SideClientServices> services);

  // Ends with none when nobody came in time, or the caller doesn't go on, which he is asked each frame. Fails with
  // MatchmakingRequestError for a window that no server would take, and with DisconnectionException when the server can't
  // be reached, or is lost.
  Engine::Task<Opponent> Find(std::vector<Window> windows, std::function<bool()> goesOn);
  Engine::Event<const MatchmakingMakeRequest&> WindowBegun;

  void Tick(Orvex::TimeSpan elapsed) override;
  void Dispose() override;

 private:
  struct Wait {
    std::function<bool()> IsOver;
    std::optional<Orvex::TimeSpan> Left;
    Engine::TaskSource<> Ended;
  };

  void OnConnected() override {}
  void OnLost() override {}
  void OnAccountChanged() override {}

  // These belong to the search, which keeps the client alive.
  Engine::Task<> Search(std::vector<Window> windows);
  Engine::Task<> Ask(Engine::Ptr<SfcRequest> request);
  Engine::Task<> WaitUntil(std::function<bool()> isOver, std::optional<Orvex::TimeSpan> time);
  void CheckLine() const;

  std::function<bool()> _goesOn;  // none while nobody searches
  Opponent _opponent;
  std::optional<Wait> _wait;
};

}  // namespace OrvexNet
