// The events that the game server pushes, told apart by their class:
//
//   _listeners.Add(gameServer->Pushed().Of<GtssRequestForward>(), this, &GoToSameServer::OnAsked);
#pragma once
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "engine/core/event.h"
#include "engine/core/ptr.h"
#include "net/protocol/sfc_response.h"

namespace OrvexNet {

class ServerEvents {
 public:
  // Raised for events of exactly this class.
  template <class T>
  Engine::Event<const Engine::Ptr<T>&>& Of() {
    std::unique_ptr<OfAnyClass>& event = _events[typeid(T)];
    if (!event) event = std::make_unique<OfClass<T>>();
    return static_cast<OfClass<T>&>(*event).Event;
  }

  // Answers whether somebody listens to events of this class.
  bool Raise(const Engine::Ptr<SfcServerEvent>& event) {
    const SfcServerEvent& raised = *event;
    const auto place = _events.find(typeid(raised));
    return place != _events.end() && place->second->Raise(event);
  }

 private:
  struct OfAnyClass {
    virtual ~OfAnyClass() = default;
    virtual bool Raise(const Engine::Ptr<SfcServerEvent>& event) = 0;
  };
  template <class T>
  struct OfClass : OfAnyClass {
    bool Raise(const Engine::Ptr<SfcServerEvent>& event) override {
      if (!Event.HasHandlers()) return false;
      Event.Raise(event.As<T>());
      return true;
    }
    Engine::Event<const Engine::Ptr<T>&> Event;
  };
  std::unordered_map<std::type_index, std::unique_ptr<OfAnyClass>> _events;
};

}  // namespace OrvexNet
