// Who is logged in. Everything here belongs to the main thread.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/support/notify_property_changed.h"
#include "engine/core/ptr.h"
#include "net/runtime/backend.h"

namespace OrvexNet {

// The account that files belong to: of all backends that know the player, the one that was first to.
// Announces "Backend" and "Identifier".
class MainAccountInformation : public Orvex::NotifyPropertyChanged {
 public:
  const std::optional<OrvexNet::Backend>& Backend() const { return _backend; }
  const std::optional<std::string>& Identifier() const { return _identifier; }

  // No identifier stands for no account.
  void Update(OrvexNet::Backend backend, std::optional<std::string> identifier);

 private:
  void AdoptFirst();

  std::vector<std::pair<OrvexNet::Backend, std::string>> _identifiers;
  std::optional<OrvexNet::Backend> _backend;
  std::optional<std::string> _identifier;
};

// The account on the game server. Announces "Identifier".
class AccountInformation : public Orvex::NotifyPropertyChanged {
 public:
  explicit AccountInformation(Engine::Ptr<MainAccountInformation> main) : _main(std::move(main)) {}

  // None before the login.
  const std::optional<int64_t>& Identifier() const { return _identifier; }
  int64_t AccountId() const { return _identifier.value_or(0); }
  // In decimal; "0" before the login.
  std::string IdentifierToString() const { return std::to_string(AccountId()); }

  void Update(std::optional<int64_t> identifier);

 private:
  const Engine::Ptr<MainAccountInformation> _main;
  std::optional<int64_t> _identifier;
};

}  // namespace OrvexNet
