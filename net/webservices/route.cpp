#include "net/webservices/route.h"

namespace OrvexNet {

std::string Route::FullPath() const {
  const std::string above = _parent ? _parent->FullPath() : "";
  if (above.empty()) return std::string(_path);
  return _path.empty() ? above : above + "/" + std::string(_path);
}

}  // namespace OrvexNet
