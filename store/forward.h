#pragma once

namespace Zal {

class IPurchaseError;
class IRegisterTransactionInformation;
class MissedRewards;
class StoreInitializationError;
struct OfferedChoice;

}  // namespace Zal
