// The vendor's server for push messages: gives a device the token by which others reach it, and knows which topics it follows.
// Here it keeps what it gets, and nobody sends anything by it. Main thread only.
#pragma once
#include <set>
#include <string>

#include "engine/core/event.h"

namespace Engine {

class PushService {
 public:
  // The vendor has given the device a token, perhaps a new one.
  void SetToken(const std::string& token) {
    _token = token;
    if (_isAsked) TokenReceived.Raise(_token);
  }
  // From now on the game hears of each: at once of the present one.
  void AskForToken() {
    _isAsked = true;
    if (HasToken()) TokenReceived.Raise(_token);
  }
  bool HasToken() const { return !_token.empty(); }
  Event<const std::string&> TokenReceived;

  void Subscribe(const std::string& topic) { _topics.insert(topic); }
  void Unsubscribe(const std::string& topic) { _topics.erase(topic); }
  const std::set<std::string>& Topics() const { return _topics; }

 private:
  std::string _token;
  bool _isAsked = false;
  std::set<std::string> _topics;
};

}  // namespace Engine
