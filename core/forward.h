#pragma once

namespace Zal {

class LogLayer;
class Parameters;

}  // namespace Zal
