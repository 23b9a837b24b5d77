#pragma once

#include "engine/tasks/Task.h"

#include <deque>

namespace engine {

namespace detail {
/// Ends the task at the loop's next Update, so that nobody goes on inside a destructor.
void CancelLater(TaskState& state);

template <class T>
class Promised final : public ResultState<T> {
    void Free() final { delete this; }
};
}  // namespace detail

/// A task that code completes by hand. The first completion counts, and everybody who awaits it goes on inside that
/// call, in order. If the source goes away uncompleted, they get Canceled at the next Update.
template <class T = void>
class CompletionSource {
public:
    CompletionSource() : _state(new detail::Promised<T>) { _state->AddHandle(); }
    CompletionSource(CompletionSource&& other) noexcept : _state(std::exchange(other._state, nullptr)) {}
    CompletionSource& operator=(CompletionSource&& other) noexcept {
        CompletionSource old(std::move(*this));
        _state = std::exchange(other._state, nullptr);
        return *this;
    }
    ~CompletionSource() {
        if (!_state) return;
        if (!_state->IsDone()) detail::CancelLater(*_state);
        _state->DropHandle();
    }

    Task<T> Result() const { return Task<T>(_state); }
    bool IsDone() const { return _state->IsDone(); }
    template <class... V>
    bool Complete(V&&... value) {
        return _state->Complete(std::forward<V>(value)...);
    }
    bool Fail(std::exception_ptr exception) { return _state->Fail(std::move(exception)); }
    bool Cancel() { return _state->Cancel(); }

private:
    detail::Promised<T>* _state;
};

/// Unbounded, first in, first out; one task reads. After Close, Read gives what is left, then none.
template <class T>
class Channel {
public:
    class ReadWait;

    void Write(T value) {
        if (_isClosed) return;
        _values.push_back(std::move(value));
        WakeReader();
    }
    std::optional<T> TryRead() {
        if (_values.empty()) return std::nullopt;
        std::optional<T> first(std::move(_values.front()));
        _values.pop_front();
        return first;
    }
    ReadWait Read() { return ReadWait(*this); }
    void Close() {
        _isClosed = true;
        WakeReader();
    }

    class ReadWait final : public Wait {
    public:
        explicit ReadWait(Channel& channel) : _channel(channel) {}
        bool await_ready() const { return !_channel._values.empty() || _channel._isClosed; }
        std::optional<T> await_resume() {
            ThrowIfStopped();
            return _channel.TryRead();
        }

    private:
        friend class Channel;
        void Start() override { _channel._reader = this; }
        void OnStopped() override {
            if (_channel._reader == this) _channel._reader = nullptr;
        }
        Channel& _channel;
    };

private:
    void WakeReader() {
        if (ReadWait* reader = std::exchange(_reader, nullptr)) reader->Finish();
    }

    std::deque<T> _values;
    ReadWait* _reader = nullptr;
    bool _isClosed = false;
};

/// Runs when its scope is left: at the end, by an exception, by a cancellation.
template <class Function>
class [[nodiscard]] Finally {
public:
    explicit Finally(Function function) : _function(std::move(function)) {}
    Finally(const Finally&) = delete;
    Finally& operator=(const Finally&) = delete;
    ~Finally() { _function(); }

private:
    Function _function;
};

}  // namespace engine
