#pragma once

namespace Zal {

class ClientEvent;
class WBReturnerPass;

}  // namespace Zal
