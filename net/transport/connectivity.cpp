/*
 * Turns what single sources report into one state for each backend and announces changes. A report
 * is stored first, then the backend's state is worked out from the sources it requires, then that
 * state is stored and the events are raised. A report that changes nothing stops at either of the
 * two stores.
 */
#include "net/transport/connectivity.h"

#include <algorithm>

#include "engine/core/error.h"

namespace OrvexNet {

namespace {

struct Source {
  Backend Group;
  // The backend counts as connected only with it.
  bool IsRequired;
};

// By ConnectivityTags.
constexpr Source SOURCES[] = {
    {Backend::Sorvel1, true}, {Backend::Sorvel1, false}, {Backend::Sorvel1, false},
    {Backend::Sorvel2, true}, {Backend::Sorvel2, false}, {Backend::Verezi, false},
};
constexpr const char* NAMES[] = {"Sorvel1", "Sorvel2", "Verezi"};  // by Backend

}  // namespace

void Connectivity::Trigger(ConnectivityTags source, ConnectivityState state) {
  if (state > ConnectivityState::RampDown) throw Engine::RangeError("No such state. (Parameter 'state')");
  ConnectivityState& known = _sources.at(size_t(source));
  if (std::exchange(known, state) == state) return;
  const Backend backend = SOURCES[size_t(source)].Group;
  Set(backend, Combine(backend, state));
}

ConnectivityState Connectivity::Combine(Backend backend, ConnectivityState triggered) const {
  bool hasRequired = false;
  // Each starts at the opposite end of the scale, so that the first required source replaces both.
  ConnectivityState best = ConnectivityState::Disconnected, worst = ConnectivityState::RampDown;
  for (size_t i = 0; i < _sources.size(); i++) {
    if (SOURCES[i].Group != backend || !SOURCES[i].IsRequired) continue;
    hasRequired = true;
    best = std::max(best, _sources[i]);
    worst = std::min(worst, _sources[i]);
  }
  // Without a required source the backend simply takes the latest report.
  if (!hasRequired) return triggered;
  // Required sources at Connected and RampDown would give RampDown, the best; at Disconnected and
  // Connected they would give Disconnected, the worst.
  return worst >= ConnectivityState::Connected ? best : worst;
}

void Connectivity::Set(Backend backend, ConnectivityState state) {
  // Stored before the events are raised, so handlers that ask for the state get the new one.
  if (std::exchange(_backends[size_t(backend)], state) == state) return;
  RaisePropertyChanged(NAMES[size_t(backend)]);
  ConnectivityChanged.Raise(backend, state);
}

}  // namespace OrvexNet
