// The classes of this folder, for headers that only refer to them.
#pragma once

namespace Orvex {

class DynamicText;
class ILocalizable;
class LocalizationManager;

}  // namespace Orvex
