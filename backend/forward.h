/*
 * Declares central backend types for headers that merely refer to them.
 */
#pragma once

namespace Backend {

class Account;
class CommandTable;
class Session;
class World;
struct Settings;

}  // namespace Backend
