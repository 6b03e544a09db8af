// Keeps what analytics know about the player up to date: his account and his device with each connection, much else when it
// changes.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class PlayerReports : public Engine::Component {
 private:
  void OnCreated() override;
};

}  // namespace Zal
