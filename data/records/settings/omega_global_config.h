// Settings for all omega creatures, whose stat points players assign themselves.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class OmegaAutoAssignStrategy { Even };

struct OmegaGlobalConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "OMEGA_GLOBAL_CFG";

  // How the game assigns points for a player who doesn't want to.
  OmegaAutoAssignStrategy AutoAssignStrategy = OmegaAutoAssignStrategy::Even;

  void Describe(Fields& fields) override;
};
using OmegaGlobalConfigWrapper = AuthoredObjectWrapper<OmegaGlobalConfig>;

}  // namespace Zal
