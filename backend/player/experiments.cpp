#include "backend/player/experiments.h"

#include "commands/session/experiment_keys.h"

namespace Backend {

namespace {

// Both groups play the same game: how they differ is chance, which tells analysts how much another experiment must show.
constexpr const char* COMPARISON = "Comparison_Of_Equals";

}  // namespace

OrvexNet::GameServerMap ExperimentsOf(const Account& player) {
  namespace Names = Zal::Experiments;
  const char* const group = player.Id % 2 == 0 ? "A" : "B";
  return {{COMPARISON, Engine::New<OrvexNet::GameServerMap>(
                           OrvexNet::GameServerMap{{Names::GROUP, group}, {Names::VERSION, 1}})}};
}

}  // namespace Backend
