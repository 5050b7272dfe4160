#pragma once

/// COLUMNS lists the members that a table's file fills, once for the loader, the checker and the
/// key, which is the first. A struct within a cell lists its PARTS when it is written as a list,
/// its FIELDS when it is a record of named values.
#define COLUMNS(Row, ...)                                  \
    template <class Columns>                               \
    static void columns(Columns& visit) {                  \
        visit EACH_MEMBER(NAMED_MEMBER, Row, __VA_ARGS__); \
    }
#define FIELDS(Row, ...)                                   \
    template <class Fields>                                \
    static void fields(Fields& visit) {                    \
        visit EACH_MEMBER(NAMED_MEMBER, Row, __VA_ARGS__); \
    }
#define PARTS(Row, ...)                                    \
    template <class Parts>                                 \
    static void parts(Parts& visit) {                      \
        visit EACH_MEMBER(PLAIN_MEMBER, Row, __VA_ARGS__); \
    }

#define NAMED_MEMBER(Row, name) (#name, &Row::name)
#define PLAIN_MEMBER(Row, name) (&Row::name)

// The preprocessor never expands a macro within itself; being scanned again and again, up to 256
// times, the list still runs to its end.
#define EACH_MEMBER(macro, Row, ...) SCAN_256(MEMBER_STEP(macro, Row, __VA_ARGS__))
#define MEMBER_STEP(macro, Row, name, ...) \
    macro(Row, name) __VA_OPT__(MEMBER_AGAIN NO_ARGUMENTS(macro, Row, __VA_ARGS__))
#define MEMBER_AGAIN() MEMBER_STEP
#define NO_ARGUMENTS ()
#define SCAN_256(...) SCAN_64(SCAN_64(SCAN_64(SCAN_64(__VA_ARGS__))))
#define SCAN_64(...) SCAN_16(SCAN_16(SCAN_16(SCAN_16(__VA_ARGS__))))
#define SCAN_16(...) SCAN_4(SCAN_4(SCAN_4(SCAN_4(__VA_ARGS__))))
#define SCAN_4(...) SCAN(SCAN(SCAN(SCAN(__VA_ARGS__))))
#define SCAN(...) __VA_ARGS__
