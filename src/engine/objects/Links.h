#pragma once

namespace engine::detail {

/// A place in a LinkList, kept inside the thing that is listed: joining and leaving allocate nothing, and whoever is
/// destroyed leaves by itself.
class Link {
public:
    Link() = default;
    Link(const Link&) = delete;
    Link& operator=(const Link&) = delete;
    ~Link() { Unlink(); }

    bool IsLinked() const { return _next != nullptr; }
    void Unlink() {
        if (!_next) return;
        _previous->_next = _next;
        _next->_previous = _previous;
        _previous = _next = nullptr;
    }

private:
    friend class LinkList;
    Link* _previous = nullptr;
    Link* _next = nullptr;
};

/// The list's end is a link too, so no case is special. Entries that are left when the list goes are just unlinked.
class LinkList {
public:
    LinkList() { _end._previous = _end._next = &_end; }
    LinkList(const LinkList&) = delete;
    LinkList& operator=(const LinkList&) = delete;
    ~LinkList() {
        while (!IsEmpty()) First()->Unlink();
        _end._previous = _end._next = nullptr;
    }

    bool IsEmpty() const { return _end._next == &_end; }
    Link* First() { return IsEmpty() ? nullptr : _end._next; }

    void Append(Link& link) {
        link.Unlink();
        link._previous = _end._previous;
        link._next = &_end;
        _end._previous->_next = &link;
        _end._previous = &link;
    }

    /// With each entry that is there now. They may leave, and others join, as they like.
    template <class Action>
    void ForEach(Action action) {
        LinkList turn;
        turn.Take(*this);
        while (Link* first = turn.First()) {
            Append(*first);
            action(*first);
        }
    }

    /// Moves all entries of the other list behind this one's.
    void Take(LinkList& other) {
        if (other.IsEmpty()) return;
        Link* first = other._end._next;
        Link* last = other._end._previous;
        other._end._previous = other._end._next = &other._end;
        first->_previous = _end._previous;
        last->_next = &_end;
        _end._previous->_next = first;
        _end._previous = last;
    }

private:
    Link _end;
};

}  // namespace engine::detail
