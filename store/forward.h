#pragma once

namespace Zal {

class IPurchaseError;
class IRegisterTransactionInformation;
class MissedRewards;

}  // namespace Zal
