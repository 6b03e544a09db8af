// Explains the bars that show a creature's stats.
#pragma once
#include <string_view>

namespace Zal {

struct PopupStatBarGraphInfo {
  static constexpr std::string_view POPUP_ID = "PopupStatBarGraphInfo";  // a PopupInfo
  static void OpenPopup();
};

}  // namespace Zal
