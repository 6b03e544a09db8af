// What the back button does over a popup that must be answered first: nothing, until somebody says so (ui/back_button). Each
// world has one.
#pragma once
#include <functional>

namespace Zal {

struct BackFromUnanswered {
  std::function<void()> Do = [] {};
};

}  // namespace Zal
