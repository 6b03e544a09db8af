#include "net/protocol/sfc_token.h"

#include "base/values/units_of_time.h"

namespace OrvexNet {

namespace {

constexpr int64_t TOKEN_LIFE = 10 * Orvex::MS_PER_MINUTE;

}  // namespace

bool SfcToken::IsValid() const {
  if (_token.empty()) return false;
  // When the server's clock is put right, a new one comes before the client knows how late it is.
  if (_received && _received->Elapsed() < Orvex::TimeSpan::FromMilliseconds(TOKEN_LIFE)) return true;
  const std::optional<Orvex::DateTime> now = _time->GetNetworkTime(Backend::Sorvel1).Current();
  return !now || now->ToUnixMilliseconds() - TOKEN_LIFE < _expiration;
}

void SfcToken::Set(const std::string& token) {
  const int64_t now = _time->GetNetworkTime(Backend::Sorvel1).CurrentUnixTimestamp();
  if (now > 0) _received = Orvex::MonotonicTime::Now();
  Set(token, now);
}

void SfcToken::Set(const std::string& token, int64_t expiration) {
  const bool isNewToken = token != _token, isNewExpiration = expiration != _expiration;
  if (!isNewToken && !isNewExpiration) return;
  _token = token;
  _expiration = expiration;
  RaisePropertyChanged(isNewToken && isNewExpiration ? "" : isNewToken ? "Token" : "Expiration");
}

}  // namespace OrvexNet
