#include "net/protocol/sfc_token.h"

namespace OrvexNet {

namespace {

constexpr int64_t TOKEN_LIFE = 10 * 60 * 1000;

}  // namespace

bool SfcToken::IsValid() const {
  if (_token.empty()) return false;
  const std::optional<Orvex::DateTime> now = _time->GetNetworkTime(Backend::Sorvel1).Current();
  return !now || now->ToUnixMilliseconds() - TOKEN_LIFE < _expiration;
}

void SfcToken::Set(const std::string& token) {
  Set(token, _time->GetNetworkTime(Backend::Sorvel1).CurrentUnixTimestamp());
}

void SfcToken::Set(const std::string& token, int64_t expiration) {
  const bool isNewToken = token != _token, isNewExpiration = expiration != _expiration;
  if (!isNewToken && !isNewExpiration) return;
  _token = token;
  _expiration = expiration;
  RaisePropertyChanged(isNewToken && isNewExpiration ? "" : isNewToken ? "Token" : "Expiration");
}

}  // namespace OrvexNet
