#include "session/login/login_method_name.h"

#include "core/util/localize.h"

namespace Zal {

std::string NameOfLoginMethod(std::string_view identifier) {
  static constexpr std::pair<std::string_view, std::string_view> NAMES[] = {{"Facebook", "IDS_FACEBOOK"},
                                                                            {"GameCenter", "IDS_GAME_CENTER"},
                                                                            {"Google", "IDS_GOOGLE_PLAY"},
                                                                            {"Apple", "IDS_APPLE_SIGNIN"}};
  for (const auto& [method, name] : NAMES) {
    if (method == identifier) return Localize(name);
  }
  return std::string(identifier);
}

}  // namespace Zal
