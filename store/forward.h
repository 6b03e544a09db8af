#pragma once

namespace Zal {

class ChoicePopup;
class InitializedEventArgs;
class IPurchaseError;
class IRegisterTransactionInformation;
class MissedRewards;

}  // namespace Zal
