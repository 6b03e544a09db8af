#pragma once

namespace Backend {

class Account;
class CommandTable;
class Deeds;
class ServiceTable;
class Session;
class World;
struct Answers;
struct Settings;

}  // namespace Backend
