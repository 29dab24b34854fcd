#pragma once

// What a header needs to describe a class or enumeration; the tables are made in its .cpp file, with
// Register.h.

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

namespace platform {

class Type;
struct ValueForm;

template <class T>
class Marks;

// The table of a described class, and that of any value's type. Those that many types need are declared
// `extern` beside their class, and made once, in its .cpp file: that saves much of what a build costs.
template <class T>
const Type& TypeOf();  // Register.h
template <class T>
const ValueForm& FormOf();  // Forms.h

}  // namespace platform
