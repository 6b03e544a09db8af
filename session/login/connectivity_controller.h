// The spinning wheel that shows while a server takes long to answer (the web services' calls say so with a ServerWait), and
// while a lost session comes back. After some seconds it says what is awaited. Main thread.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "events/network_error_popup_type.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class ConnectivityController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // While one of these scenes is loaded, nothing spins.
  std::vector<std::string> DisabledScenes = {"VaVezerode"};

 private:
  void OnCreated() override;
  void OnFrame() override;

  void OnMessageSent();
  void WaitToBeConnected() { _waitsToBeConnected = true; }
  void OnTryingToReconnect(bool silentRelogin, NetworkErrorPopupType);
  static bool IsComingBack();
  bool IsDue(const std::optional<double>& since) const;
  void Show();
  void FindPlace();
  void Hide();
  void Explain();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _plate, _wheel;
  Engine::Ref<Engine::Text> _message;
  // When the first request since the last answer was sent, or the session was lost; in seconds of real time.
  std::optional<double> _messageSent;
  double _shownSince = 0;
  // On some screens, such as a drone's flight, nobody waits for a session: it comes back afterwards.
  bool _isAwaited = true;
  // The wheel goes as soon as there is a session.
  bool _waitsToBeConnected = true;
};

}  // namespace Zal
