#include "net/runtime/account_information.h"

#include <algorithm>

namespace OrvexNet {

void MainAccountInformation::Update(OrvexNet::Backend backend, std::optional<std::string> identifier) {
  const auto known = std::ranges::find(_identifiers, backend, &decltype(_identifiers)::value_type::first);
  if (known == _identifiers.end()) {
    if (identifier) _identifiers.emplace_back(backend, std::move(*identifier));
  } else if (identifier) {
    known->second = std::move(*identifier);
  } else {
    _identifiers.erase(known);
  }
  AdoptFirst();
}

void MainAccountInformation::AdoptFirst() {
  std::optional<OrvexNet::Backend> backend;
  std::optional<std::string> identifier;
  if (!_identifiers.empty()) std::tie(backend, identifier) = _identifiers.front();
  const bool isOtherBackend = std::exchange(_backend, backend) != backend;
  const bool isOtherIdentifier = std::exchange(_identifier, identifier) != identifier;
  if (isOtherBackend) RaisePropertyChanged("Backend");
  if (isOtherIdentifier) RaisePropertyChanged("Identifier");
}

void AccountInformation::Update(std::optional<int64_t> identifier) {
  if (identifier && identifier == _identifier) return;
  _identifier = identifier;
  RaisePropertyChanged("Identifier");
  _main->Update(Backend::Sorvel1, identifier ? std::optional(std::to_string(*identifier)) : std::nullopt);
}

}  // namespace OrvexNet
