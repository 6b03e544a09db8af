// How often something has opened over a page (open_panel.h). Each world has one.
#pragma once
#include <cstddef>

namespace Zal {

struct PanelsOpened {
  size_t Count = 0;
};

}  // namespace Zal
