#pragma once

// EACH(m, context, a, b, c) -> m(context, a) m(context, b) m(context, c); up to 256 names.
#define EACH(m, context, ...) __VA_OPT__(EACH_RUN(EACH_STEP(m, context, __VA_ARGS__)))
#define EACH_STEP(m, context, name, ...) m(context, name) __VA_OPT__(EACH_AGAIN EACH_PARENS(m, context, __VA_ARGS__))
#define EACH_AGAIN() EACH_STEP
#define EACH_PARENS ()
#define EACH_RUN(...) EACH_4(EACH_4(EACH_4(EACH_4(__VA_ARGS__))))
#define EACH_4(...) EACH_3(EACH_3(EACH_3(EACH_3(__VA_ARGS__))))
#define EACH_3(...) EACH_2(EACH_2(EACH_2(EACH_2(__VA_ARGS__))))
#define EACH_2(...) EACH_1(EACH_1(EACH_1(EACH_1(__VA_ARGS__))))
#define EACH_1(...) __VA_ARGS__
